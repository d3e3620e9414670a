/*
 * Finds the text that a player sees for a result code by searching a fixed table.
 */
#include "logic/text/result_codes.h"

#include <algorithm>
#include <utility>

namespace {

// The order of the rows is free, but if a code stood here twice only its first row would be found.
// CODE_OK, CODE_FAILED, CODE_NO_ROLE, CODE_LOGIN_AGAIN and CODE_OTHER_DEVICE have no row, so they
// give an empty text.
constexpr std::pair<int, std::string_view> ENetErrorCode[] = {
    {CODE_NO_GOLD, "金币不足"},
    {CODE_NO_MONEY, "钻石不足"},
    {CODE_NO_HONOR, "荣誉不足"},
    {CODE_NO_GOODS, "物品不足"},
    {CODE_BAG_FULL, "背包已满"},
    {CODE_NOT_YET, "条件尚未达到"},
    {CODE_USED_UP, "今日次数已用完"},
    {CODE_GONE, "已经不存在"},
    {CODE_NO_HOLE, "没有空的宝石孔"},
    {CODE_HIGHEST_LEVEL, "已经达到最高等级"},
    {CODE_SIDE_FULL, "最多四名佣兵同时出战"},
    {CODE_TOO_MANY_HEARTS, "桃心超出了升到最高亲密度所需的数量"},
    {CODE_OLD_VERSION, "客户端版本过低，请更新后再登录"},
    {CODE_NAME, "名字不能有空格和特殊符号"},
    {CODE_NAME_TAKEN, "名字已被使用"},
    {CODE_GANG_OUT, "您已经不在公会中"},
    {CODE_GANG_FULL, "公会人数已满"},
    {CODE_GANG_LIMIT, "战力未达到公会要求"},
    {CODE_GANG_LEFT, "退出公会24小时后才能再次加入"},
    {CODE_GANG_NAME, "公会名称不能有空格和特殊符号"},
    {CODE_GANG_NAME_TAKEN, "公会名称已被使用"},
    {CODE_GANG_NO_FUND, "公会资金不足"},
    {CODE_GANG_UPGRADING, "已有建筑正在升级"},
    {CODE_GANG_VICES, "副会长人数已满"},
    {CODE_GANG_HUNTING, "BOSS已经开启"},
    {CODE_GANG_UNKNOWN, "没有这个ID的公会"},
    {CODE_LEAGUE_HIGHEST, "已经在到达过的最高层，没有可以扫荡的楼层"},
    {CODE_TRAINING_EMPTY, "训练值不足"},
    {CODE_MIRRORS_LEFT, "击败全部三个镜像后才能强化天赋"},
    {CODE_TASK_DONE, "该任务已经完成"},
    {CODE_HELP_EXPIRED, "求助已经过期"},
    {CODE_KEY_UNKNOWN, "礼包码不正确，请检查后重新输入"},
    {CODE_KEY_USED, "您已经使用过这个礼包码"},
    {CODE_ACTIVITY_EXPIRED, "活动已经结束"},
};

} // namespace

// The code is compared at its full 64 bits, so a huge one can't be cut down to a known one. The
// returned view looks into a string literal and stays valid for the whole run.
std::string_view getNetCodeStr(std::int64_t nCode) {
    const auto* pRow = std::ranges::find(ENetErrorCode, nCode, &std::pair<int, std::string_view>::first);
    return pRow == std::end(ENetErrorCode) ? std::string_view() : pRow->second;
}
