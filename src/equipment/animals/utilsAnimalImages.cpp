/*
 * Finds the picture files of animals and fetches the pack of photos if it is missing.
 * `loadIfNecessary` asks the archer; a yes leads through `download`, `unpack` and `moveIntoPlace`,
 * and one shared `Load` carries the callbacks and the cover through these steps. The existence of
 * the pack's folder is the sole sign that it is loaded, so that folder appears only once unpacking
 * has succeeded. `fileOf` needs no pack, since it falls back on drawings.
 */
#include "equipment/animals/utilsAnimalImages.h"

#include "app/UtilsSplashScreen.h"
#include "base/Notices.h"
#include "base/edition.h"
#include "base/storage/BuildSettings.h"
#include "base/tr.h"
#include "model/targets/XLogicAnimal.h"
#include "model/targets/XLogicFace.h"
#include "platform/sys.h"

namespace utilsAnimalImages {

namespace {

// The archive is unpacked beside the pack and not into it, so that a half-filled folder is never
// taken for the pack.
const File pack{animalsDirectory, Folder::Documents}, archive{"animals_v1.zip", Folder::Temporary},
    unpacked{std::string(animalsDirectory) + ".new", Folder::Documents};

// A download, which goes on even if the screen that asked for it is closed.
struct Load {
    std::function<void()> succeed, fail;
    // Keeps the splash screen up from the start of the download; an empty `Hold` lets it go.
    Hold cover{};

    void giveUp(const std::string& why) {
        // The cover goes first, so that the warning and whatever `fail` opens are not hidden under
        // it.
        cover = {};
        notices().transientWarning(why, 2000, true);
        fail();
    }
    void finish() {
        cover = {};
        succeed();
    }
};
using Loading = std::shared_ptr<Load>;

// Takes only the pictures from the archive, and either all of them or none.
bool moveIntoPlace() {
    // The archive has the folder of pictures inside it, so that folder is one level down.
    const File pictures{unpacked.path + "/" + animalsDirectory, Folder::Documents};
    // The rename makes the pack visible in one step, and it is tried only if the folder is there.
    const bool isWhole = utilsFile::folderExists(pictures) && utilsFile::rename(pictures, pack.path);
    // Follows the rename, which has by then taken the pictures out. It also clears up after a
    // failure.
    utilsFile::deleteVolume(unpacked);
    return isWhole;
}

void unpack(const Loading& load) {
    utilsFile::deleteVolume(unpacked);  // left by an interrupted run
    // Runs in the scope of the app, like the request, so that closing the screen does not stop it.
    // The captured `load` keeps the callbacks alive until then.
    sys::unzip(appScope(), archive, unpacked, [load](bool ok, const std::vector<std::string>&) {
        if (ok && moveIntoPlace()) return load->finish();
        load->giveUp(tr("utilsAnimalImages_errorDecompressing"));
    });
}

void download(const Loading& load) {
    load->cover = splash().showSplashScreen(tr("utilsAnimalImages_downloadingAnimals"));
    sys::http(appScope(), {.url = buildSettings().animalsZipURL, .download = archive, .seconds = 60},
              [load](const sys::Reply& reply) {
                  if (reply.networkError) {
                      notices().playSound("badMove");
                      return load->giveUp(tr("utilsAnimalImages_cannotConnectToAnimalServer"));
                  }
                  // An answer other than 200 has no usable archive, so it ends here, with the same
                  // message as a failed unpacking.
                  if (reply.status != 200) return load->giveUp(tr("utilsAnimalImages_errorDecompressing"));
                  unpack(load);
              });
}

}  // namespace

bool areAnimalsLoaded() {
    // Without an address nothing can be fetched, so callers go on at once and the drawings serve.
    return buildSettings().animalsZipURL.empty() || utilsFile::folderExists(pack);
}

void loadIfNecessary(Scope& owner, std::function<void()> successCallback,
                     std::function<void()> dontLoadCallback, std::function<void()> failCallback) {
    if (areAnimalsLoaded()) return successCallback();
    // `failCallback` may be empty, and this wrapper lets `Load` call `fail` without a test.
    // `successCallback` is called untested, so it must be given.
    const auto failed = [fail = std::move(failCallback)] {
        if (fail) fail();
    };
    // The work may outlive the screen, so both callbacks are tied to `owner` and not to the app.
    const auto load = std::make_shared<Load>(owner.guard(std::move(successCallback)), owner.guard(failed));
    suggest(
        owner, tr("utilsAnimalImages_load3DAnimals"), [load] { download(load); },
        std::move(dontLoadCallback));
}

// The path of a drawing says what it shows: "animals/deer/LEFT/icon".
File fileOf(const XLogicAnimal& animal, Image image) {
    // The photo wins if its file exists; otherwise the path of the drawing is returned without a
    // check. It uses the first of `faceAspects`, which must not be empty.
    const auto either = [&](const std::string& photo, const std::string& drawing) -> File {
        if (const File file{photo, Folder::Documents}; utilsFile::fileExists(file)) return file;
        return {"animals/" + animal.imageName + "/" + std::string(stored(animal.faceAspects.front())) + "/" +
                drawing};
    };
    switch (image) {
        case Image::Picture:
            return either(animal.getImagePath(), "picture");
        case Image::Icon:
            return either(animal.getIconPath(), "icon");
        case Image::ScoreOverlay:
            break;
    }
    // The drawing of the zones depends on the type of the face, so `animal.face` must be set.
    return either(animal.getScoreOverlayPath(), animal.face->type);
}

File unknownIcon() {
    // The same path in two folders: the one from the pack, if it exists, and the one in the
    // default folder.
    const File drawing{"animals_v1/unknown_icon.jpg"}, photo{drawing.path, Folder::Documents};
    return utilsFile::fileExists(photo) ? photo : drawing;
}

}  // namespace utilsAnimalImages
