/*
 * Declares the messages that interface code exchanges through the event manager, with the enums
 * whose values their int fields carry. Optional fields keep "not given" apart from zero or an
 * empty text. The list events name their list by a plain pointer to a class that is only declared
 * here, so a receiver can compare it with its own list without knowing the class.
 */
#pragma once
#include "logic/events/event_manager.h"
#include "logic/text/gains.h"

struct widget;
class uiSlideCom;

// ---- Pages and details

enum WindowId { WI_FRAME, WI_CITY, WI_CAREER, WI_BATTLE, WI_EQUIP, WI_BAG };
// WindowId counts from WI_FRAME = 0, so the default is 1 and WI_BAG is 5. The field is an int so
// that it can also hold a number outside the enum.
struct ChangeWindowEvent { int nWindowId = WI_CITY; };                    // a number without a page hides them all
struct JumpToMeltingWindow {};
struct SetParentWindow { int nParent = -1; };
struct panleWindow {};

// Counting on from 1 makes EIT_MONEY 5 and EIT_LUCKY_STONE_CHOOSE 8; EIT_NULL stands apart at 10.
enum EItemType { EIT_BAG_EQUIP = 1, EIT_BODY_EQUIP, EIT_GOODS, EIT_STONE_CHOOSE, EIT_MONEY, EIT_GOLD, EIT_UNGET_EQUIP, EIT_LUCKY_STONE_CHOOSE, EIT_NULL = 10 };
struct ShowItemInfo { int eItemType = EIT_NULL; std::optional<std::int64_t> nItemId{}; std::optional<std::int64_t> nItemNum{}; };
enum EItemDisplayMode { EIDM_EQUIP = 1, EIDM_GOODS = 2, EIDM_HIDEALL = 5 };
struct SetItemDisplayMode { int eMode = EIDM_HIDEALL; };

// ---- Notices and dialogs

struct ShowWaitingWindow { bool bShow = false; };
struct ShowSimpleNoticeWindow { std::optional<std::string> strText{}; };
struct ShowConfirmNoticeWindow { std::string strTitle{}, strContent{}; action onOk{}, onCancel{}; };
enum EConfirmTitleTpye { ECTT_NORMAL = 1, ECTT_FAST_FIGHT, ECTT_BATCH_SELL, ECTT_STONE_UPGRADE, ECTT_GOODS_DETAIL, ECTT_BAG_BUY, ECTT_EQUIP_FILTER, ECTT_FIGHT_SETTING, ECTT_BOSS_INSPIRE };
struct ShowConfirmationWindow { std::string strText{}, strVipText{}; action onConfirm{}; std::optional<int> eTitle{}; };
// The record is shared and read-only, so a receiver may keep it beyond the event. It is null by
// default, also when bShow is true.
struct ShowReportWindow { bool bShow = false; std::shared_ptr<const offlineRecord> record{}; };
struct ShowHelpInfo { std::string strHelpId{}; };
struct ShowNoticeWindow {};
struct ShowLoadingWindow {};
struct StartLoading {};
struct FinishLoading {};

// ---- Floating reward texts. Lines come in batches; the key names the source, and the next source ends the batch.

struct maoziGroupKey {
    enum source { none, button, attributes, goods, window } eSource = none;
    std::int64_t nNumber = 0;
    // Both fields count: goods with number 5 and goods with number 6 are different keys.
    bool operator==(const maoziGroupKey&) const = default;
};
struct AddMaoziInfo { maoziGroupKey key{}; std::string strLabel{}; std::int64_t nAmount = 0; std::optional<std::array<int, 3>> colour{}; };
struct AddMaoziInfoOfReward { maoziGroupKey key{}; std::optional<rewardResult> reward{}; };

// ---- Lists

struct SlideDownEvent { const uiSlideCom* pCom = nullptr; };
struct SlideUpEvent { const uiSlideCom* pCom = nullptr; };
struct SlideUpdatePos { const uiSlideCom* pCom = nullptr; double nPos = 0; };
struct SlideUpdateStartIndex { const uiSlideCom* pCom = nullptr; int nIndex = 1; };
struct SlidePosBackDone { const uiSlideCom* pCom = nullptr; double nPos = 0; };
