/*
 * Runs a second program as a child process, reads what it prints through a pipe, and stops it with
 * a signal. The constructor waits for the line that names "--services". lineWith() drops the lines
 * it passes over, so callers must ask for things in the order in which they are printed.
 */
#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <string>

#include "support/TemporaryFolder.h"

// The program behind `./services`, for tests that want a real network. It ends with this object.
class RunningServices {
public:
    RunningServices() {
        // The program is looked for beside the running executable, whatever the working directory
        // is.
        const std::string program =
            std::filesystem::read_symlink("/proc/self/exe").replace_filename("services");
        int words[2], said[2];
        if (pipe(words) != 0 || pipe(said) != 0 || (process_ = fork()) < 0) throw Error("no second process");
        if (process_ == 0) {
            dup2(words[0], STDIN_FILENO);
            dup2(said[1], STDOUT_FILENO);
            // The duplicates stay open as standard input and output, so all four original ends can
            // go.
            for (const int end : {words[0], words[1], said[0], said[1]}) close(end);
            execl(program.c_str(), program.c_str(), folder_.path.c_str(), nullptr);
            _exit(127);
        }
        close(words[0]);
        // While the parent held this writing end, fgets would never see the end of the output,
        // even after the child has died.
        close(said[1]);
        input_ = words[1];
        output_ = fdopen(said[0], "r");
        lineWith("--services");  // by now the file is there
    }
    RunningServices(const RunningServices&) = delete;
    ~RunningServices() {
        kill(process_, SIGTERM);
        waitpid(process_, nullptr, 0);
        close(input_);
        std::fclose(output_);
    }

    std::string settings() const {
        return folder_.path / "services.json";
    }  // for the start option `services`

    std::string activationCode() {  // of the last account; waits for its mail
        const std::string mail = lineWith("activation code");
        // The code is what follows the last space: "activation code 1234" gives "1234".
        return mail.substr(mail.rfind(' ') + 1);
    }

private:
    std::string lineWith(const std::string& text) {
        char line[1000];
        while (std::fgets(line, sizeof line, output_))
            if (std::string found = line; found.find(text) != found.npos)
                return found.substr(0, found.size() - 1);
        throw Error("the services have ended");
    }

    const TemporaryFolder folder_;
    pid_t process_ = 0;
    int input_ = -1;
    std::FILE* output_ = nullptr;
};
