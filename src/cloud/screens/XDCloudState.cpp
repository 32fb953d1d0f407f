/*
 * Draws a cloud with an upload and a download arrow on the same spot, and recolours them on
 * request. Each arrow is hidden until its first enable or disable call, and stays visible from
 * then on.
 */
#include "cloud/screens/XDCloudState.h"

XDCloudState::XDCloudState(const Options& options) : XD(options.box) {
    const auto addMark = [this](const char* image) {
        return add(ui::image({.file = {image}, .at = {0, 0, ui::TopLeft}, .size = ui::Size{side, side}}));
    };
    cloud_ = addMark("qelIcons/cloudWhite.png");
    upload_ = addMark("qelIcons/cloudWhiteUpload.png");
    download_ = addMark("qelIcons/cloudWhiteDownload.png");
    upload_->visible(false);
    download_->visible(false);
}

void XDCloudState::enableUpload() {
    upload_->visible(true);
    upload_->fill("GREEN");
    upload_->set(ui::Prop::Alpha, 1);
}

void XDCloudState::disableUpload() {
    upload_->visible(true);
    upload_->fill("RED");
    // Half transparent as well as red. enableUpload() therefore has to set the alpha back to 1.
    upload_->set(ui::Prop::Alpha, .5);
}

void XDCloudState::enableDownload() {
    download_->visible(true);
    download_->fill("GREEN");
}

void XDCloudState::disableDownload() {
    download_->visible(true);
    download_->fill("RED");
}

void XDCloudState::setCloudColor(ui::Color color, double alpha) {
    cloud_->fill({color, alpha});
}
