// What each received message holds. Names are spelled as the listeners read them.
#include "logic/socket/network_messages.h"

#include "logic/socket/network_msg_define.h"
#include "logic/text/text.h"

#include <algorithm>
#include <initializer_list>
#include <span>

namespace {

// Tables of layouts for the bodies of received messages, and the lookups that turn a number or a
// name into a layout. Nothing here reads bytes: a caller gets a message's head and record by its
// type, then asks again for what only the body can tell, such as a shared structure, the chunk of
// a unit, the destination of a skill or the value of a changed parameter. The tables are constant
// and need no setup or order of calls. What isn't found comes back as a null pointer, an empty
// layout or an empty optional, so callers have to check before they read.
struct namedLayout {
    // Both views point at string literals, which last for the whole run, so a layout may be handed
    // out without a copy. strName is a structure's name in msgsturctTable and the name of a
    // value's type in msgParamType.
    std::string_view strName, strLayout;
};

// Structures that stand in several messages.
constexpr namedLayout msgsturctTable[] = {
    {"SGameAccountViewInfo", "nExp i4, nGold i4, nMoney i4, nMaxRoleLev B, nHeadIcon B, nMaxDayTaskNum H, nMaxDayLoseTaskNum H, nTaskPrizeUpdate H, nSkillSoul i4, "
     "nDayDrawNormalBuddyNum H, nDayDrawMidBuddyNum H, nDayDrawHighBuddyNum H, nMaxDayFreeReviveNum H, nHealthVal H, nHealthBuyTime H, "
     "nRateRaceHurdleID1 H, nRateRaceHurdleID2 H, nRateRaceHurdleID3 H, nKeeponFightID H, nFightAbiValue i4, nDayLoginInfo H, nCircleLoginInfo i4, "
     "nMonthLoginInfo i8, nVipBuyInfo i4, nWeekPrizeInfo i4, nConsumePoolInfo i4, nConsuemPoolBuyTime i8, nDayActiveInfo i4, nSumCount i4, "
     "nCreditCount i4, nVipNum B, nBuyGoldNum H, nDayDrawInfo I8, nFlipCardInfo h, nFlushPoint h, nPotential i4, nSkillPoint i4, nMoneyPoint i4, "
     "nPvpArenaEnterNum H, nLevelPrizeInfo i4, nFighterRelateData i4, nUseConsumeDraw B, nCreditCardTime i4, nCreditCardNum B, nCreditFlag i4, "
     "nSevenDays i8, nOnlineTimes H, nArmyID I8, nQuitArmyTime i4"},
    {"SAccountMinorInfo", "nAccountID_prefix i4, nAccountID_postfix i4, szAccountNick c25, nLevel B, nFighting B, nOccupation I4, nGrade i4, nRank B, x4"},
    {"STaskPrizeInfo", "nPrizeId H, nPrizeLev B, nTaskLev B"},
    {"EParamPercent", "epp_phyatk I4, epp_magatk I4, epp_phydef I4, epp_magdef I4, epp_maxhp I4, epp_hprecovert I4, epp_strength I4, epp_agility I4, "
     "epp_intelligence I4, epp_hitlvl I4, epp_misslvl I4, epp_lucklvl I4, epp_luckmultiple I4, epp_luckpercrelief I4, epp_luckhurtrelief I4, "
     "epp_phydmg I4, epp_magdmg I4, epp_phybehurt I4, epp_magbehurt I4, epp_absorbhurt I4, epp_reboundhurt I4, epp_reboundhurtperc I4, "
     "epp_atkspeed I4, epp_cdshortlv I4, epp_phydefbreak I4, epp_magdefbreak I4, epp_phydefbreakper I4, epp_magdefbreakper I4, epp_phystealhp I4, "
     "epp_magstealhp I4, epp_velocity I4, epp_healeffect I4, epp_behealed I4, epp_shield I4, epp_attachhurt I4, epp_antibadstatus I4"},
    {"SItem", "m_tItemID_prefix i4, m_tItemID_postfix i4, m_tItemIndex H, m_uStack H, m_uBindStatus B, m_bFlag B, m_fStartTime f"},
    {"SEquipItem", "m_EquipPos B, m_StrengthenLevel B, m_StrengthenExp B, m_QualityUpNum B, m_RandKey I4, m_nFormulaFailNum H"},
    {"SHurdlePassData", "nHurdleID H, nEvaluateValue H, ePassStarDegree i4, nPassTime H"},
    {"SFighterSkillData", "sid H, level B, nZoneType H, nUpgradeFailNum H"},
    {"SMailOverViewInfo", "m_eMailType i4, m_tMailID_prefix i4, m_tMailID_postfix i4, m_sTitle c28, m_tSender c25, m_uSenderTime I4, m_bPayLoad B, m_bOpen B"},
    {"SBioClockInfo", "nBioClockType H, nTimeout_prefix i4, nTimeout_postfix i4, nCircles H"},
    {"SOptData", "nWordID I4, bAutoOpen b"},
    {"SColdDownData", "cdtype B, cdid H, cdtime H"},
    {"SDemonInfo", "nDemonType H, nLostHp I4, nDemonStatus H, nDemonLev H, nDiscoverTime I8, nDiscoverer_prefix i4, nDiscoverer_postfix i4, szDiscovererName c25, "
     "nKillEscapeTime I8, nKiller_prefix i4, nKiller_postfix i4, szKillerName c25"},
    {"SPlayerDemonInfo", "nEnergyValue H, nEnergyBuyTime H, nDemonUpRatio H, nCurDemonLev H, nDemonUpLog B, nFightContrib I4"},
    {"STaskRunInfo", "nTaskID I4, nCircleTime B, nTaskValue I4"},
    {"SPlayerSecretShopInfo", "nShopType H, nShopdID1 H, nShopdID2 H, nShopdID3 H, nShopdID4 H, nShopdID5 H, nShopdID6 H, nShopdID7 H, nShopdID8 H, nRefreshCount H, "
     "nItemStatus i4"},
    {"SFightAccountBaseInfo", "nAccountID_prefix i4, nAccountID_postfix i4, nAccountLev B"},
    {"SFightPrizeInfo", "nGoldPrizeVal i4, nMoneyPrizeVal i4, nAcExpPrizeVal i4, nBuddyExpPrizeVal i4, nSkillPointVal i4"},
    {"SActivityRunInfo", "nActivityID I4, nCircleTime B, nBuyCircleTime B, nActivityValue I4"},
    {"uOpenTime", "uOpenTime_year H, uOpenTime_month B, uOpenTime_wday B, uOpenTime_day H, uOpenTime_hour B, uOpenTime_minute B"},
    {"uCloseTime", "uCloseTime_year H, uCloseTime_month B, uCloseTime_wday B, uCloseTime_day H, uCloseTime_hour B, uCloseTime_minute B"},
    {"resourceRecord", "eType B, vPro1 I4, vPro2 I4, vPro3 I4, vPro4 I4, vPro5 I4"},
    {"formationRecord", "nAccountID_prefix i4, nAccountID_postfix i4, eFormatType i4, nFighterType_1 H, nFighterType_2 H, nFighterType_3 H, nFighterType_4 H, "
     "nFighterType_5 H"},
};

// A row with a record but no number, like the one for MCAZ_ZON_CLT_TASK_INIT, keeps nRecords at 0
// and takes its count from the head. nCount isn't always the last field there, so the whole head
// has to be read before the first record. With a fixed number the size is settled:
// MCAZ_ZON_CLT_FIGHT_PRIZE has 20 bytes of SFightPrizeInfo and 8 records of 21 bytes, 188
// together.
constexpr messageLayout msgTable[] = {
    {MESSAGE_CLIENT_CLIENT_RST, "result B"},
    {MSG_L2C_LOGIN_STATE, "eType B, nCause B"},
    {MSG_L2C_QUEUE_INFO, "nNumber H"},
    {MSG_L2C_ACCOUNT_LOGIN_INFO, "szAccountName c65, nAccountID I8"},
    {MSG_L2C_ACCOUNT_VER_RST, "result B"},
    {MSG_L2C_ACCOUNT_INFO, "szAccountNickName c25, nAccountID_prefix i4, nAccountID_postfix i4, nLastLogin b"},
    {MSG_L2C_CREATE_NICK_RST, "result B"},
    {MSS_L2C_CREATE_ROLE_RST, "result B"},
    {MSG_L2C_ROLE_OPERATOR_RST, "nPlyerID I8, eOperator B, eRst B"},
    {MSG_L2C_ORDER_CHECK_RST, "szOrder c65"},
    {MSG_L2C_ORDERID, "nOrderID I8"},
    {MSG_L2C_ACCESS_TOKEN, "szToken c65"},
    {MSG_L2C_LOGIN_KEY, "nLoginKey_prefix i4, nLoginKey_postfix i4"},
    {MCAZ_CLT_ZON_MSG_ENTER_SCENE, "nRandom B, nObjectID I4, nSceneID H, fX f, fY f"},
    {MCAZ_ZON_CLT_SCENE_KICK, "nKickData I4, nKickType B"},
    {MCAZ_ZON_CLT_SCENE_KICK_CANCEL, "m_nType B"},
    {MCAZ_ZON_CLT_LOADED, "nPlayerID I8"},
    {MCAZ_ZON_CLT_GAME_ACCOUNT_INIT, "nFirstLoginTime I8, SGameAccountViewInfo"},
    {MCAZ_ZON_CLT_HURDLE_STATE_NTC, "nHurdleID H, eNoticeType i4, val I4"},
    {MCAZ_ZON_CLT_WORLD_HANG_PRIZE, "eEvent i4, nGoldPrizeVal i4, nExpPrizeVal i4, nSkillPoint i4"},
    {MCAZ_ZON_CLT_MSG_PARAM_PERCENT_CHUNK_NOTIFY, "nObjectID I4, EParamPercent"},
    {MCAZ_ZON_CLT_MSG_PARAM_PERCENT_CHANGE_NOTIFY, "nObjid I4, eParam i4, nData h"},
    {MCAZ_ZON_CLT_MSG_PARAM_ADD_CHUNK_NOTIFY, "nObjectID I4, EParamPercent"},
    {MCAZ_ZON_CLT_MSG_PARAM_ADD_CHANGE_NOTIFY, "nObjid I4, eParam i4, nData I4"},
    {MCAZ_ZON_CLT_MSG_POS_NOTIFY, "nObjectID I4, uCurrPos_x f, uCurrPos_y f, uRemotePos_x f, uRemotePos_y f, nNoticeFlag B, nSkillID H"},
    {MCAZ_ZON_CLT_MSG_EXIT_NOTIFY, "nObjectID I4, nType B"},
    {MCAZ_ZON_CLT_SKILL_OPERATE, "nObjID I4, nSkillOptType B, nSkillID H"},
    {MCAZ_ZON_CLT_SKILL_OPERATE_FAIL, "nObjID I4, nSkillOptType B, nSkillID H"},
    {MCAZ_ZON_CLT_MSG_PLAN_NOTIFY, "nObjectID I4, ePlan i4, nSkill H, eSys i4, nDestID I4"},
    {MCAZ_ZON_CLT_MSG_DEAD_NOTIFY, "nDeadId I4, nMurderId I4, nSkillId H, nDeadType B"},
    {MCAZ_ZON_CLT_MSG_STATE_NOTIFY, "nObjID I4, nType B, nValue I4"},
    {MCAZ_ZON_CLT_OPEN_DLG, "nObjID I4, nUIType H, uParam I4"},
    {MCAZ_ZON_CLT_MSG_NOVICE_STATE, "nNoviceState[1] I4, nNoviceState[2] I4, nNoviceState[3] I4, nNoviceState[4] I4, nNoviceState[5] I4, nNoviceState[6] I4, nNoviceState[7] I4, "
     "nNoviceState[8] I4"},
    {MCAZ_ZON_CLT_JUMP_NOTIFY, "nSceneID H"},
    {MCAZ_ZON_CLT_CHG_HP, "nObjid I4, eChgHpType B, uData i4"},
    {MCAZ_ZON_CLT_MSG_UPDATEITEM, "SItem, SEquipItem, m_eContainerType i4, m_nItemPos H"},
    {MCAZ_ZON_CLT_MSG_DELETEITEM, "m_tItemID_prefix i4, m_tItemID_postfix i4"},
    {MCAZ_ZON_CLT_MSG_ITEMERROR, "m_eError i4, m_eType[1] i4, m_eType[2] i4, m_tPos[1] H, m_tPos[2] H, m_nErrorID I4"},
    {MCAZ_ZON_CLT_MSG_REPORT, "m_eReportType i4, m_tItemID_prefix I4, m_tItemID_postfix i4, m_eReason i4"},
    {MCAZ_ZON_CLT_MSG_CLEARPACK, "m_Type i4"},
    {MCAZ_ZON_CLT_MSG_UNLOCKITEM, "m_eContainerType i4, m_nItemPos H"},
    {MCAZ_ZON_CLT_BUY_NOTIFY, "nItemPos H, bSucceed B"},
    {MCAZ_ZON_CLT_MSG_ACTION_NTF, "nSrcID I4, nDestID I4, nActionID I4"},
    {MCAZ_ZON_CLT_MSG_CG_ID, "nType B, nCGID I4"},
    {MCAZ_ZON_CLT_SYS_WORD, "nWordID I4, nTitleID I4, nWordUI B"},
    {MCAZ_ZON_CLT_PVP_OPT_RST, "nRstType B, nFightKey i4, nTargetAccountID I8"},
    {MCAZ_ZON_CLT_PVP_DATA, "nArenaResidualEnterNum h, nArenaEnterBuyNum h, nArenaLifeEnterNum H"},
    {MCAZ_CLT_ZON_FIGHTER_GRADE_OPT_RST, "eNoticeType i4"},
    {MCAZ_ZON_CLT_OPT_RST, "eNoticeType i4, m_mailID_prefix I4, m_mailID_postfix I4"},
    {MCAZ_ZON_CLT_EMAIL_NUMINFO, "m_nCloseMailNum B"},
    {MCAZ_ZON_CLT_DEL_EMAIL, "nMailid_prefix I4, nMailid_postfix I4"},
    {MCAZ_ZON_CLT_EXP_NOTIFY, "nExpBase i4, fExpAddedModul f"},
    {MCAZ_ZON_CLT_FORMULAPRODUCE, "nTargetContainer i4, nTargetPos H, m_FormulaID H"},
    {MCAZ_ZON_CLT_TASK_STATE_CHG, "infromObjID I4, informType i4, informData i4"},
    {MCAZ_ZON_CLT_TASK_OPT_RST, "optObjID I4, optType i4, optRst i4"},
    {MSG_Af2Cl_FRIEND_OPERATOR_RST, "nAccountID_prefix i4, nAccountID_postfix i4, nResult B"},
    {MSG_Af2Cl_ADD_FRIEND_INFO, "nAddFlag B, SAccountMinorInfo"},
    {MCAZ_ZON_CLT_BUY_SECRET_ITEM_NOTIFY, "nShopType H, nRstValue B, nItemIndex B, nState B"},
    {MCAZ_ZON_CLT_REFRESH_SECRET_SHOP_NOTIFY, "nShopType B, nRetValue B"},
    {MCAZ_ZON_CLT_SYSNC_DESK_TIME, "nTime i4"},
    {MCAZ_CLT_ZON_CARD_OPT_RST, "eNoticeType i4"},
    {MCAZ_ZON_CLT_FIGHT_ACCOUNT_INFO, "SFightAccountBaseInfo"},
    {MCAZ_ZON_CLT_ACTIVITY_STATE_CHG, "infromObjID I4, informType i4, informData i4"},
    {MCAZ_ZON_CLT_ACTIVITY_OPT_RST, "infromObjID I4, informType i4, informData i4"},
    {MCAZ_ZON_CLT_ACTIVITY_TIME_UPDATE, "nTaskID I4, uOpenTime, uCloseTime"},

    // With records: as many as nCount says, or always so many.
    {MCAZ_ZON_CLT_MSG_ITEM_INIT_INFO, "nCount B", "m_eContainerType i4, m_nItemPos H, SItem, SEquipItem"},
    {MCAZ_ZON_CLT_WORLD_HANG_INFO_UPDATE, "nBrickID H, nCount B, bPerfectPassPrize B", "SHurdlePassData"},
    {MCAZ_ZON_CLT_MSG_SKILL_UPDATA_NTF, "nCount B", "SFighterSkillData"},
    {MCAZ_ZON_CLT_EMAIL_UPDATETITLE, "nCount B", "SMailOverViewInfo"},
    {MCAZ_ZON_CLT_MSG_BIOCLOCK_NOTIFY, "nNowTime_prefix i4, nNowTime_postfix i4, nOtp b, nCount b", "SBioClockInfo"},
    {MCAZ_ZON_CLT_FUNC_OPT, "nCount B", "SOptData"},
    {MCAZ_ZON_CLT_MSG_CD_UPDATA_NTF, "nCount B", "SColdDownData"},
    {MCAZ_ZON_CLT_DEMON_INFO_UPDATE, "nCount H", "SDemonInfo"},
    {MCAZ_ZON_CLT_PLAYER_DEMON_DATA, "nCount H", "SPlayerDemonInfo"},
    {MCAZ_ZON_CLT_FIGHT_FORMAT_UPDATE, "nCount B", "formationRecord"},
    {MCAZ_ZON_CLT_TASK_INIT, "nCount H", "STaskRunInfo"},
    {MCAZ_ZON_CLT_TASK_PRIZE_UPDATE, "nCount H", "STaskPrizeInfo"},
    {MSG_Af2Cl_APPLY_FRIEND, "nCount B", "SAccountMinorInfo"},
    {MCAZ_ZON_CLT_SHOP_INFO_UPDATE, "nCount H", "SPlayerSecretShopInfo"},
    {MCAZ_ZON_CLT_ACTIVITY_INIT, "nCount H", "SActivityRunInfo"},
    {MCAZ_ZON_CLT_EMAIL_UPDATE, "m_tMailID_prefix i4, m_tMailID_postfix i4, m_sTitle c29, m_sContent c256, m_sSender c25, m_nRecvAccountID_prefix I4, "
     "m_nRecvAccountID_postfix i4, m_nSenderAccountID_prefix I4, m_nSenderAccountID_postfix i4, m_uSendTime I4, m_bIsOpen B, m_eType i4",
     "resourceRecord", 10},
    {MCAZ_ZON_CLT_DRAW_RST, "eOptRst i4, nArg1 I4, nArg2 I4, nArg3 I4", "resourceRecord", 20},
    {MCAZ_ZON_CLT_FIGHT_PRIZE, "SFightPrizeInfo", "resourceRecord", 8},
    {MCAZ_ZON_CLT_HURDLE_OPT_RST, "eNoticeType i4, nFightKey i4", "resourceRecord", 8},
};

// The parameters of a unit, by EMsgClAndZoParamCreateUnit. Nobody knows those of a pet.
constexpr std::string_view msgParamChunk[] = {
    "nObjectID I4, eUnitClass B, nUnitTypeID H",
    "uPosition_x f, uPosition_y f, nTowards H, nVelocity h, nHauleVelocity h, nMoveState B, nDeadState B, bBlock B, nHp i4, nMaxHp i4, nCamp B, "
    "bCommunicate B, bControl B",
    "SThingData[1].eType B, SThingData[1].nValue I4, SThingData[1].nNumber I4, SThingData[2].eType B, SThingData[2]nValue I4, "
    "SThingData[2].nNumber I4, SThingData[3].eType B, SThingData[3]nValue I4, SThingData[3].nNumber I4, SThingData[4].eType B, "
    "SThingData[4].nValue I4, SThingData[4].nNumber I4, SThingData[5].eType B, SThingData[5]nValue I4, SThingData[5].nNumber I4, "
    "SThingData[6].eType B, SThingData[6]nValue I4, SThingData[6].nNumber I4, SThingData[7].eType B, SThingData[7].nValue I4, "
    "SThingData[7].nNumber I4, SThingData[8].eType B, SThingData[8]nValue I4, SThingData[8].nNumber I4, SThingData[9].eType B, SThingData[9]nValue I4, "
    "SThingData[9].nNumber I4, SThingData[10].eType B, SThingData[10].nValue I4, SThingData[10].nNumber I4, eLootState B, bFirstCreate B, "
    "nLootIndex B, uPosition_x f, uPosition_y f",
    "nLevel B, nFightJob B, nHeroType B, nPhyDef i4, nMagDef i4, nPhyAtk i4, nMagAtk i4, nHPRecovert i4, nLuckPercRelief h, nLuckHurtRelief h, "
    "nDamageAbsorb I4, nPhyDefBreak i4, nMagDefBreak i4, nPhyDefBreakPer h, nMagDefBreakPer h, nAbsorbHurt i4, nReboundHurt i4, nPhyStealHp H, "
    "nMagStealHp H, nCDShorLv H, nMissLvl H, nHitLvl H, nLuckLvl H, nAttachHurt1 i4, nLuckMultiple h, nPhyBeHurt h, nMagBeHurt h, nAttackSpeed H, "
    "nAntiBadStatus H, nStrength H, nAgility H, nIntellegence H, nPhyDamPer H, nMagDamPer H, nHealEffect H, nBeHealEffect H, nReboundHurtPer H, "
    "nReserverFourth H, nReserverFifth H",
    "nPlayerID I8, sNickName c25, SRoleView.nLevel B, nOccupation B, nArmyID I4, nModelID H, nVipLevel B, sTitle c9, nTitleType b, nHeadIcon H",
    "nLootAscriptionID I8, nLootBaseExp i4, nLootBaseGold i4",
    "",
    "nMasterObj I4",
    "nActive B",
    "eDeathUnitClass B, fLastTime f",
    "nXP i4, nMaxXP i4, nBuddyID I8",
    "nFighterGrade H, nStarLev H",
    "nReserved H",
};
// Stands apart from msgParamChunk because that table is indexed by the kind of chunk, and a
// further entry would shift the ones behind it. getUnitLayout puts these 49 bytes into the
// player's own role, between the fight unit and the role view.
constexpr std::string_view SRoleUnit =
    "nPkNum H, nJobExperience i4, nSp B, nSpecialSkillHurt I4, nPackageNum B, nTeamID H, nSceneID H, nNormalTeleport B, nNormalSceneID H, "
    "uNormalPosition_x f, uNormalPosition_y f, nExperience i4, nClassProperty H, nOnlineTime i4, nCurrHonor b, nRideStable B, nRideLevel B, "
    "nRideSceneLimit I4, nNumNotBind i4, nFigureLevel B";

// The value of a changed parameter, by the name of its type.
constexpr namedLayout msgParamType[] = {
    {"bool", "uData B"}, {"int8", "uData b"}, {"uint8", "uData B"}, {"int16", "uData h"}, {"uint16", "uData H"}, {"int32", "uData i4"},
    {"uint32", "uData I4"}, {"int64", "uData_prefix i4, uData_postfix i4"}, {"uint64", "uData_prefix i4, uData_postfix i4"}, {"float", "uData f"},
    {"S2DPoint", "S2DPoint.x f, S2DPoint.y f"}, {"EXPVALUE", "uData i4"}, {"TEAMID", "uData H"}, {"ZONEOBJID", "uData I4"}, {"GOLDVALUE", "uData i4"},
    {"SThingData", "eType B, nValue I4, nNumber I4"}, {"CAMPID", "uData B"}, {"BUDDYID", "uData_prefix i4, uData_postfix i4"},
    {"ZONEOBJTYPE", "uData H"}, {"SItem", "SItem"}, {"PLAYERID", "uData_prefix i4, uData_postfix i4"}, {"BUFFTYPE", "uData H"},
    {"SRoleTitle", "uData c9"}, {"TCardIndexID", "uData I4"}, {"TCardID", "uData_prefix i4, uData_postfix i4"}, {"SCENEID", "uData H"},
    {"SNickName", "uData c25"}, {"ROLELEVEL", "uData B"},
};

// The value of a changed account property. It has eight bytes.
constexpr struct { std::string_view strValue; std::initializer_list<eGameAccountInfo> tProperties; } msgAccountPro[] = {
    {"x8", {EGAI_NONE}},
    {"uData i4, x4", {EGAI_EXP, EGAI_GOLD, EGAI_MONEY, EGAI_SKILLSOUL, EGAI_FIGHTABI_VALUE, EGAI_CIRCLE_LOGIN_INFO, EGAI_VIP_BUY_INFO, EGAI_WEEK_PRIZE_INFO,
     EGAI_CONSUME_POOL_INFO, EGAI_DAY_ACTIVE_INFO, EGAI_SUM_COUNT, EGAI_CREDIT_COUNT, EGAI_POTENTIAL, EGAI_SKILLPOINT, EGAI_LEVEL_PRIZE_INFO,
     EGAI_FIGHTER_RELATE_STREN, EGAI_CREDIT_CARD_TIME, EGAI_CREDIT_FLAG, EGAI_MONEY_POINT, EGAI_QUIT_ARMY_TIME, EGAI_ADDUP_MONEY_CONSUME,
     EGAI_MONTH_LOGIN_INFO, EGAI_CONSUME_POOL_BUYTIME, EGAI_SEVEN_DAYS}},
    {"uData B, x7", {EGAI_HEADID, EGAI_ACCOUNTLEV, EGAI_VIP_NUM, EGAI_CREDIT_CARD_NUM}},
    {"uData H, x6", {EGAI_MAXDAYTASKNUM, EGAI_MAXDAYLOSETASKNUM, EGAI_MAXDAYTASKPRIZEUPDATE, EGAI_NOMRAL_BUDDY_DRAW, EGAI_MIDDLE_BUDDY_DRAW, EGAI_HIGH_BUDDY_DRAW,
     EGAI_FREEREVIVETIME, EGAI_HEALTH, EGAI_HEALTH_BUYTIME, EGAI_AC_RATERACEHURDLEID1, EGAI_AC_RATERACEHURDLEID2, EGAI_AC_RATERACEHURDLEID3,
     EGAI_DAY_LOGIN_INFO, EGAI_BUY_GOLD_NUM, EGAI_FLIP_CARD, EGAI_ONLINE_TIMES}},
    {"uData I4, x4", {EGAI_DAY_DRAW_INFO, EGAI_ARMYID, EGAI_AC_LASTLOGINPLAYERID}},
    {"uData h, x6", {EGAI_FLUSH_POINT}},
};

// The destination of a skill, by ESkillDestType. It has eight bytes.
constexpr std::string_view msgDestData[] = {"nObjectID I4, x4", "uPosData_x f, uPosData_y f", "nObjectID I4, x4", "fRadius f, x4", "nObjectID I4, x4", "nItemPos H, x6", "nObjectID I4, x4"};

// A designer's value, by eUserProtocolType.
constexpr std::string_view msgProto[] = {"", "uData b", "uData h", "uData i4", "uData B", "uData H", "uData I4", "uData f", "uData B", "uData f, x4", "uData_x B, uData_y B",
                                         "eType B, nValue I4, nNumber I4", "uData I8", "uData c25"};

// The parameters of a unit. A number is the place of the field in the server's unit, so the classes share some of them.
constexpr unsigned unitClasses(auto... eClasses) { return (0u | ... | (1u << eClasses)); }
// Each class is one bit, so classes 1 and 3 would give 2 | 8 = 10. These are constant expressions,
// so a class number of 32 or more doesn't compile. nEveryUnit also serves as a mark:
// getUnitParameter takes a row with exactly this value for a number that isn't shared, so a real
// choice of classes must never fill all 32 bits.
constexpr unsigned nEveryUnit = ~0u, nMovingUnits = unitClasses(EDUT_CLASS_ROLE, EDUT_CLASS_MONSTER, EDUT_CLASS_TEAM, EDUT_CLASS_BUDDY, EDUT_CLASS_SOLDIER);
// Used for the numbers 35, 36 and 98. It isn't an extension of nMovingUnits: buildings, summons
// and buffs are only here, soldiers only there. A new class has to be weighed for each set by
// itself.
constexpr unsigned nLivingUnits = unitClasses(EDUT_CLASS_ROLE, EDUT_CLASS_MONSTER, EDUT_CLASS_BUILD, EDUT_CLASS_SUMMON, EDUT_CLASS_BUFF, EDUT_CLASS_TEAM, EDUT_CLASS_BUDDY);
// To get the names of a soul's parameters, a caller passes EDUT_CLASS_COUNT as the class. Number
// 35 is then NUNITSOUL_FIELD_DEATHUNITCLASS, and 36 is NUNITSOUL_FIELD_LASTTIME.
constexpr unsigned nSouls = unitClasses(EDUT_CLASS_COUNT);   // souls have no class of their own
// The numbers are byte offsets. Object ID, class and type take 4 + 1 + 2 bytes, so the class is at
// 4, the type at 5 and the position at 7; its two fractions take 8 more, which puts the direction
// at 15. The things of a box lie 21 apart: 35, 56, 98 and 224. A number has either a single row
// without classes or several rows whose classes don't overlap, and getUnitParameter relies on
// that.
constexpr struct { int nId; std::string_view strField; unsigned nClasses = nEveryUnit; } ParamID_Value_Map[] = {
    {4, "NUNIT_FIELD_CLASS"},
    {5, "NUNIT_FIELD_TYPEID"},
    {7, "NUNITITEM_FIELD_ITEMDATA", unitClasses(EDUT_CLASS_ITEM)},
    {7, "NUNITCARD_FIELD_CARDID", unitClasses(EDUT_CLASS_CARD)},
    {7, "NUNITBUFF_FIELD_TYPE", unitClasses(EDUT_CLASS_BUFF)},
    {7, "NUNITZONE_FIELD_POSITION", nMovingUnits},
    {9, "NUNITBUFF_FIELD_DURATION"},
    {15, "NUNITCARD_FIELD_CARDINDEX", unitClasses(EDUT_CLASS_CARD)},
    {15, "NUNITZONE_FIELD_TOWARDS", nMovingUnits},
    {17, "NUNITZONE_FIELD_VELOCITY"},
    {19, "NUNITCARD_FIELD_CARDNUM", unitClasses(EDUT_CLASS_CARD)},
    {19, "NUNITZONE_FIELD_HAULEVELOCITY", nMovingUnits},
    {21, "NUNITZONE_FIELD_MOVESTATE"},
    {22, "NUNITZONE_FIELD_DEADSTATE"},
    {23, "NUNITZONE_FIELD_BLOCK"},
    {24, "NUNITZONE_FIELD_HP"},
    {28, "NUNITZONE_FIELD_MAXHP"},
    {32, "NUNITZONE_FIELD_CAMP"},
    {33, "NUNITZONE_FIELD_COMMUNICATE"},
    {34, "NUNITZONE_FIELD_CONTROL"},
    {35, "NUNITBOX_FIELD_THINGDATA0", unitClasses(EDUT_CLASS_BOX)},
    {35, "NUNITSOUL_FIELD_DEATHUNITCLASS", nSouls},
    {35, "NUNITLIFE_FIELD_LEVEL", nLivingUnits},
    {36, "NUNITSOUL_FIELD_LASTTIME", nSouls},
    {36, "NUNITLIFE_FIELD_FIGHTJOB", nLivingUnits},
    {37, "NUNITLIFE_FIELD_HEROTYPE"},
    {38, "NUNITLIFE_FIELD_PHYDEF"},
    {42, "NUNITLIFE_FIELD_MAGDEF"},
    {46, "NUNITLIFE_FIELD_PHYATK"},
    {50, "NUNITLIFE_FIELD_MAGATK"},
    {54, "NUNITLIFE_FIELD_HPRECOVERT"},
    {56, "NUNITBOX_FIELD_THINGDATA1"},
    {58, "NUNITLIFE_FIELD_LUCKPERCRELIEF"},
    {60, "NUNITLIFE_FIELD_LUCKHURTRELIEF"},
    {62, "NUNITLIFE_FIELD_DAMAGEABSORB"},
    {66, "NUNITLIFE_FIELD_PHYDEFBREAK"},
    {70, "NUNITLIFE_FIELD_MAGDEFBREAK"},
    {74, "NUNITLIFE_FIELD_PHYDEFBREAKPERC"},
    {76, "NUNITLIFE_FIELD_MAGDEFBREAKPERC"},
    {98, "NUNITBOX_FIELD_THINGDATA3", unitClasses(EDUT_CLASS_BOX)},
    {98, "NUNITLIFE_FIELD_ATTACHHURT1", nLivingUnits},
    {132, "NUNITBUILD_FIELD_ACTIVE", unitClasses(EDUT_CLASS_BUILD)},
    {132, "NUNITMONSTER_FIELD_LOOTASCRIPTION_ID", unitClasses(EDUT_CLASS_MONSTER)},
    {132, "NUNITSUMMON_FIELD_MASTER", unitClasses(EDUT_CLASS_SUMMON)},
    {132, "NUNITPET_FIELD_MASTER", unitClasses(EDUT_CLASS_PET)},
    {132, "NUNITFIGHT_FIELD_FIGHTERGRADE", unitClasses(EDUT_CLASS_ROLE, EDUT_CLASS_BUDDY)},
    {136, "NUNITBUDDY_FIELD_XP", unitClasses(EDUT_CLASS_BUDDY)},
    {136, "NUNITSOLDIER_RESERVED", unitClasses(EDUT_CLASS_SOLDIER)},
    {136, "NUNITROLE_FIELD_PKNUM", unitClasses(EDUT_CLASS_ROLE)},
    {140, "NUNITMONSTER_FIELD_EXPERIENCE", unitClasses(EDUT_CLASS_MONSTER)},
    {140, "NUNITPET_FIELD_MODALITY", unitClasses(EDUT_CLASS_PET)},
    {140, "NUNITBUDDY_FIELD_MAXXP", unitClasses(EDUT_CLASS_BUDDY)},
    {144, "NUNITMONSTER_FIELD_GOLD", unitClasses(EDUT_CLASS_MONSTER)},
    {144, "NUNITBUDDY_FIELD_BUDDYID", unitClasses(EDUT_CLASS_BUDDY)},
    {224, "NUNITBOX_FIELD_THINGDATA9", unitClasses(EDUT_CLASS_BOX)},
    {224, "NUNITROLE_FIELD_SCENEID", unitClasses(EDUT_CLASS_ROLE)},
};
// The type of a parameter's value. One that nothing tells is missing.
constexpr struct { std::string_view strField, strType; } ParamType_Size_Map[] = {
    {"NUNIT_FIELD_CLASS", "uint8"},                     {"NUNIT_FIELD_TYPEID", "ZONEOBJTYPE"},              {"NUNITITEM_FIELD_ITEMDATA", "SItem"},
    {"NUNITCARD_FIELD_CARDID", "TCardID"},              {"NUNITBUFF_FIELD_TYPE", "BUFFTYPE"},               {"NUNITZONE_FIELD_POSITION", "S2DPoint"},
    {"NUNITCARD_FIELD_CARDINDEX", "TCardIndexID"},      {"NUNITZONE_FIELD_TOWARDS", "uint16"},              {"NUNITZONE_FIELD_VELOCITY", "int16"},
    {"NUNITZONE_FIELD_HAULEVELOCITY", "int16"},         {"NUNITZONE_FIELD_MOVESTATE", "uint8"},             {"NUNITZONE_FIELD_DEADSTATE", "uint8"},
    {"NUNITZONE_FIELD_BLOCK", "bool"},                  {"NUNITZONE_FIELD_HP", "int32"},                    {"NUNITZONE_FIELD_MAXHP", "int32"},
    {"NUNITZONE_FIELD_CAMP", "CAMPID"},                 {"NUNITZONE_FIELD_COMMUNICATE", "bool"},            {"NUNITZONE_FIELD_CONTROL", "bool"},
    {"NUNITBOX_FIELD_THINGDATA0", "SThingData"},        {"NUNITBOX_FIELD_THINGDATA1", "SThingData"},        {"NUNITBOX_FIELD_THINGDATA3", "SThingData"},
    {"NUNITBOX_FIELD_THINGDATA9", "SThingData"},        {"NUNITSOUL_FIELD_DEATHUNITCLASS", "uint8"},        {"NUNITSOUL_FIELD_LASTTIME", "float"},
    {"NUNITLIFE_FIELD_LEVEL", "uint8"},                 {"NUNITLIFE_FIELD_FIGHTJOB", "uint8"},              {"NUNITLIFE_FIELD_HEROTYPE", "uint8"},
    {"NUNITLIFE_FIELD_PHYDEF", "int32"},                {"NUNITLIFE_FIELD_MAGDEF", "int32"},                {"NUNITLIFE_FIELD_PHYATK", "int32"},
    {"NUNITLIFE_FIELD_MAGATK", "int32"},                {"NUNITLIFE_FIELD_HPRECOVERT", "int32"},            {"NUNITLIFE_FIELD_LUCKPERCRELIEF", "int16"},
    {"NUNITLIFE_FIELD_LUCKHURTRELIEF", "int16"},        {"NUNITLIFE_FIELD_DAMAGEABSORB", "uint32"},         {"NUNITLIFE_FIELD_PHYDEFBREAK", "int32"},
    {"NUNITLIFE_FIELD_MAGDEFBREAK", "int32"},           {"NUNITLIFE_FIELD_PHYDEFBREAKPERC", "int16"},       {"NUNITLIFE_FIELD_MAGDEFBREAKPERC", "int16"},
    {"NUNITLIFE_FIELD_ATTACHHURT1", "int32"},           {"NUNITBUILD_FIELD_ACTIVE", "uint8"},               {"NUNITMONSTER_FIELD_LOOTASCRIPTION_ID", "uint64"},
    {"NUNITSUMMON_FIELD_MASTER", "ZONEOBJID"},          {"NUNITFIGHT_FIELD_FIGHTERGRADE", "uint16"},        {"NUNITBUDDY_FIELD_XP", "int32"},
    {"NUNITSOLDIER_RESERVED", "uint16"},                {"NUNITROLE_FIELD_PKNUM", "uint16"},                {"NUNITMONSTER_FIELD_EXPERIENCE", "EXPVALUE"},
    {"NUNITBUDDY_FIELD_MAXXP", "int32"},                {"NUNITMONSTER_FIELD_GOLD", "GOLDVALUE"},           {"NUNITBUDDY_FIELD_BUDDYID", "BUDDYID"},
    {"NUNITROLE_FIELD_SCENEID", "SCENEID"},             {"NUNITROLE_FIELD_NORMALTELEPORT", "uint8"},
};

// The index may come straight from a message, so both ends are checked before the table is
// touched. The result doesn't tell an index outside the table from an entry that is itself empty:
// for msgParamChunk, both 6 and 13 give an empty view.
template <class Table> std::string_view layoutAt(const Table& tLayouts, int n) { return n >= 0 && n < static_cast<int>(std::size(tLayouts)) ? std::string_view(tLayouts[n]) : std::string_view(); }
// Takes a span so that tables of different lengths share one search.
std::string_view layoutNamed(std::span<const namedLayout> tLayouts, std::string_view strName) {
    // Compares the whole name, with case, and stops at the first match, so a second row of the
    // same name would never be reached.
    const auto it = std::ranges::find(tLayouts, strName, &namedLayout::strName);
    // No row of the two tables searched here has an empty layout, so empty can only mean that the
    // name is unknown.
    return it == tLayouts.end() ? std::string_view() : it->strLayout;
}

} // namespace

// The pointer leads into msgTable itself: it stays valid for the whole run, and the caller must
// not free it.
const messageLayout* getMessageLayout(int nType) {
    // Goes through the rows from the top, so they need no order, but each type should have one row
    // only; a later one would be ignored.
    const auto* pLayout = std::ranges::find(msgTable, nType, &messageLayout::nType);
    // The end of the table is no row and must not be read, so it becomes a null pointer here.
    return pLayout == std::end(msgTable) ? nullptr : pLayout;
}
// A structure's name in a layout has to be replaced through this before anything is measured.
// itemSize would take the letters of the name for items: "SBioClockInfo" gives 5, for its B and
// its f, while the structure has 2 + 4 + 4 + 2 = 12 bytes.
std::string_view getStructure(std::string_view strName) { return layoutNamed(msgsturctTable, strName); }

// The player's own role is all that its kinds of unit are.
std::string getUnitLayout(int eChunk) {
    // All other kinds are a single entry of the table, and a number outside it gives an empty
    // text. The result is a string of its own, not a view, because the main role's layout is put
    // together only when asked for.
    if (eChunk != EMSG_ZO_CL_CREATE_MAIN_ROLE) return std::string(layoutAt(msgParamChunk, eChunk));
    // The order is that of the bytes. The first four parts take 7, 28, 97 and 4 bytes, so
    // SRoleUnit begins at 136, the very number of NUNITROLE_FIELD_PKNUM in ParamID_Value_Map. The
    // parts must be joined by a comma and one space, because nextField drops exactly two
    // characters after a field; without the space it would swallow the first letter of the next
    // name.
    return text(msgParamChunk[EMSG_ZO_CL_UNIT], ", ", msgParamChunk[EMSG_ZO_CL_ZONEUNIT], ", ", msgParamChunk[EMSG_ZO_CL_LIFEUNIT], ", ", msgParamChunk[EMSG_ZO_CL_FIGHTUNIT], ", ", SRoleUnit, ", ",
                msgParamChunk[EMSG_ZO_CL_ROLEVIEW]);
}
// Every entry is filled up to eight bytes, "nItemPos H, x6" being 2 + 6, so whatever follows the
// destination starts at the same place for each type. For an unknown type the view is empty and
// covers none of those bytes.
std::string_view getDestLayout(int eDestType) { return layoutAt(msgDestData, eDestType); }
// Searches by the property and not by an index, since many properties share one layout. The
// padding isn't counted as a value: countValues gives 1 for "uData B, x7" and 0 for "x8".
std::string_view getAccountLayout(int eProperty) {
    // The first row that lists the property wins, so a property belongs in one row only.
    // EGAI_VIP_NUM, for example, is passed over in the first two rows and found in the third,
    // which gives "uData B, x7".
    for (const auto& [strValue, tProperties] : msgAccountPro)
        for (const int eKnown : tProperties)
            if (eKnown == eProperty) return strValue;
    // Differs from the "x8" of EGAI_NONE, which is a known property whose eight bytes carry
    // nothing.
    return {};
}
// Doesn't use layoutAt, because type 0 is valid and has an empty layout. Callers have to test
// whether the optional holds something, not whether the text is empty.
std::optional<std::string_view> getProtocolLayout(int eValueType) {
    // The table has 14 entries, so 0 to 13 pass. The empty braces make an optional without a
    // value, not one that holds an empty view.
    if (eValueType < 0 || eValueType >= static_cast<int>(std::size(msgProto))) return {};
    // Types 7 and 9 both hold a fraction, but 9 takes eight bytes, with four of padding behind it.
    return msgProto[eValueType];
}

// Goes from number to field name, from there to the name of a type, and from that to a layout.
// Number 7 for a role gives NUNITZONE_FIELD_POSITION, then S2DPoint, then two fractions. Without a
// class the same number is still known and shared, but name and value stay empty, so the caller
// can tell a missing class from an unknown number.
unitParameter getUnitParameter(int nParamId, std::optional<int> eUnitClass) {
    // A number that no row has leaves it like this: both flags false, both views empty.
    unitParameter parameter;
    // Runs to the end without a break, since a shared number has several rows and the fitting one
    // may be the last, as it is for number 7 and a role.
    for (const auto& [nId, strField, nClasses] : ParamID_Value_Map) {
        if (nId != nParamId) continue;
        // Set before the class is looked at, so a number counts as known even when none of its
        // rows fits the unit.
        parameter.bKnown = true;
        // Each row of the number overwrites this, so the rows of one number must agree. If a row
        // without classes were added beside one with classes, the lower of the two would decide.
        parameter.bShared = nClasses != nEveryUnit;
        // The order of the tests matters: the optional must hold a class before it is read, and
        // the class must be within 0 to 31 before the shift, which is undefined outside the 32
        // bits of the mask. The shift binds tighter than the &, so this picks one bit: class 3 in
        // a mask of 8 gives 8 >> 3 & 1 = 1.
        if (!parameter.bShared || (eUnitClass && *eUnitClass >= 0 && *eUnitClass < 32 && nClasses >> *eUnitClass & 1)) parameter.strField = strField;
    }
    // Needs no check for an empty field name: no row has one, so the search ends without a match
    // and the value stays empty. The rows' type has no name, hence the lambda in place of the
    // member pointer that layoutNamed uses.
    const auto* pType = std::ranges::find(ParamType_Size_Map, parameter.strField, [](const auto& row) { return row.strField; });
    // Some fields have a name but no type, such as NUNITBUFF_FIELD_DURATION at number 9; then
    // strField is filled and strValue is empty. For the type SItem the layout is again just
    // "SItem", which has to go through getStructure.
    if (pType != std::end(ParamType_Size_Map)) parameter.strValue = layoutNamed(msgParamType, pType->strType);
    // The views point into the tables, so the copy stays valid after the call.
    return parameter;
}
