// Pages outside the game.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

namespace engine {

class WebBrowser {
public:
    virtual ~WebBrowser() = default;

    // Only http and https addresses are opened. False for any other, and when there is no browser.
    bool Open(const std::string& url);

protected:
    virtual bool Show(const std::string& url) = 0;
};

class SystemBrowser : public WebBrowser {
public:
    // The program is given the address as its one argument; no shell ever sees it.
    explicit SystemBrowser(std::string program = "xdg-open") : program_(std::move(program)) {}

protected:
    bool Show(const std::string& url) override;

private:
    std::string program_;
    std::vector<pid_t> started_;
};

class RecordedBrowser : public WebBrowser {
public:
    const std::vector<std::string>& opened() const { return opened_; }

protected:
    bool Show(const std::string& url) override {
        opened_.push_back(url);
        return true;
    }

private:
    std::vector<std::string> opened_;
};

}  // namespace engine
