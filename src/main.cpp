/*
 * Reads the command line, then prints the help, serves a remote test or opens the window. An
 * exception from any of these, parsing included, ends with its message on standard error and exit
 * code 2.
 */
#include <iostream>

#include "platform/start.h"
#include "platform/test/Device.h"
#include "program/CommandLine.h"
#include "program/start.h"

int main(int count, char** words) try {
    const CommandLine line({words + 1, words + count});
    if (line.wantsHelp) {
        std::cout << CommandLine::help();
        return 0;
    }
    if (line.isRemote) {
        test::program(startArcher);
        return test::remote(line.start);
    }
    return runInWindow(line.start, startArcher);
} catch (const std::exception& e) {
    std::cerr << "archer: " << e.what() << '\n';
    return 2;
}
