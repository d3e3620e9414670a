#include "logic/text/result_codes.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::pair<int, std::string_view> ENetErrorCode[] = {
    {CODE_OLD_VERSION, "客户端版本过低，请更新后再登录"},
    {CODE_TASK_DONE, "该任务已经完成"},
    {CODE_HELP_EXPIRED, "求助已经过期"},
    {CODE_ACTIVITY_EXPIRED, "活动已经结束"},
};

} // namespace

std::string_view getNetCodeStr(int nCode) {
    const auto* pRow = std::ranges::find(ENetErrorCode, nCode, &std::pair<int, std::string_view>::first);
    return pRow == std::end(ENetErrorCode) ? std::string_view() : pRow->second;
}
