#include <gmock/gmock.h>

#include <complex>
#include <numbers>
#include <numeric>
#include <set>

#include "app/XLogicSound.h"
#include "base/storage/files.h"
#include "support/PlainRun.h"

using testing::AllOf, testing::ElementsAreArray, testing::Gt, testing::Lt;

namespace {

// A plain WAV file: mono, 16 bits.
struct Recording {
    explicit Recording(const std::string& name) {
        const std::string bytes = utilsFile::readFile({"sounds/" + name}).value();
        const auto number = [&bytes](std::size_t at) {
            return std::int16_t(std::uint8_t(bytes.at(at)) | std::uint8_t(bytes.at(at + 1)) << 8);
        };
        EXPECT_EQ(bytes.substr(0, 4) + bytes.substr(8, 4) + bytes.substr(36, 4), "RIFFWAVEdata");
        EXPECT_EQ(number(22), 1) << "channels";
        EXPECT_EQ(number(34), 16) << "bits";
        rate = std::uint16_t(number(24));
        for (std::size_t at = 44; at < bytes.size(); at += 2) samples.push_back(number(at) / 32768.0);
    }

    double ms() const { return 1000 * samples.size() / rate; }
    double mean() const { return std::reduce(samples.begin(), samples.end()) / samples.size(); }

    double shareOfEnergy(double fromHertz, double toHertz) const {
        double inBand = 0;
        for (double hertz = fromHertz; hertz < toHertz; hertz += rate / samples.size()) {
            const auto turn = std::polar(1.0, 2 * std::numbers::pi * hertz / rate);
            std::complex<double> sum;
            for (double sample : samples) sum = sum * turn + sample;
            inBand += 2 * std::norm(sum) / samples.size();
        }
        return inBand / std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.0);
    }

    double rate;
    std::vector<double> samples;  // -1 to 1
};

double peak(std::span<const double> samples) {
    return std::abs(std::ranges::max(samples, {}, [](double sample) { return std::abs(sample); }));
}

}  // namespace

TEST(SoundFiles, AreThoseOfTheEffects) {
    PlainRun run;
    std::set<std::string> wanted;
    for (const auto& effect : XLogicSound::soundData()) wanted.insert(std::string(effect.file) + ".wav");
    EXPECT_THAT(utilsFile::list({"sounds"}), ElementsAreArray(wanted));
}

TEST(SoundFiles, AreShortAndAudibleAndNeitherClipNorClick) {
    PlainRun run;
    for (const auto& effect : XLogicSound::soundData()) {
        SCOPED_TRACE(effect.name);
        const Recording sound(std::string(effect.file) + ".wav");
        const std::span samples(sound.samples);
        ASSERT_THAT(sound.ms(), AllOf(Gt(20), Lt(600)));
        EXPECT_LT(peak(samples), 0.99);
        EXPECT_GT(peak(samples) * effect.volumePercentage, 0.05);
        EXPECT_NEAR(sound.mean(), 0, 0.0001);
        EXPECT_LT(peak(samples.first(2)), 0.005);
        EXPECT_LT(peak(samples.last(20)), 0.005);
    }
}

TEST(SoundFiles, SignalsOfTheShootingClockCarryOutdoorsAndCanBeCounted) {
    PlainRun run;
    for (const char* name : {"timeWarning.wav", "timeOver.wav", "clearChime.wav"}) {
        SCOPED_TRACE(name);
        const Recording sound(name);
        EXPECT_GT(sound.shareOfEnergy(1000, 4000), 0.95);
        EXPECT_GT(peak(sound.samples), 0.4);
        EXPECT_LT(sound.ms(), 300) << "the next of a sequence starts then";
    }
}
