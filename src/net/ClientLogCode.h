// What clients report to the server about themselves. The descriptions are the developers' own notes and are
// sent as they stand; a code is found in the tables by its name, not by its number.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

// The name of a code is as much a part of the report as its number: ClientLogs sends the name as
// the title and the description as the start of the message. Renaming a code therefore changes
// what the server receives, even when the number stays the same.
class ClientLogCode : public EnumHolder<ClientLogCode> {
public:
    // A name without a number takes the one before it plus one: SERVER_ERROR_1015 is 1001,
    // NO_BOSS_STATUS is 2002 and TEST is 4002. The numbers have gaps and do not rise throughout,
    // as ADS_SERVICE_NOT_READY is 2015 and the name after it 2014, so a number cannot serve as a
    // position in the table below. That table has one description for each name, 28 of both, in
    // the order of declaration. A new code needs its description at the same place.
    MEMBER_ENUM(ID, SERVER_ERROR_1000 = 1000, SERVER_ERROR_1015, NO_COME_BOSS_REEL = 2001, NO_BOSS_STATUS,
                CAN_NOT_PLAY_BONUS_ROULETTE, NO_FREE_SPIN_REEL, NOT_MATCH_CHIPS, NO_DEFAULT_REEL, EXCEPTION,
                FAILED_SHARE, IAP_UNEXPECTED_ERROR, IAP_INITIALIZE_FAILED, FILE_LOAD_ERROR,
                FIRST_LAUNCH_FAILED, NO_BONUS_GAME_RESULTS, ADS_SERVICE_NOT_READY = 2015,
                ADS_SERVICE_NOT_SUPPORTED = 2014, WEBGL_PURCHASE_FAILED = 2016, ADS_SERVICE_INITIALIZE_FAILED,
                NO_BONUS_ROULETTE_RESULTS, NO_BONUS_ROULETTE_RESPIN_RESULTS,
                SPINNING_BONUS_ROULETTE_LONG_TIME = 3001, LAUNCHING_GAME_LONG_TIME, SPINNING_REEL_LONG_TIME,
                SHARE_LONG_TIME, GET_STAGE_DATA_FROM_LOCAL, OTHER = 4001, TEST)

    static constexpr std::string_view IDX_TO_MESSAGE_TBL[] = {"1000 : サーバでの原因不明エラー",
                                                              "1001 : facebook 障害",
                                                              "2001 : COME_BOSS リールが存在しない",
                                                              "2002 : bossStatus が存在しない",
                                                              "2003 : ボーナスルーレットができない",
                                                              "2004 : FREE_SPIN リールのストックが尽きた",
                                                              "2005 : チップが一致しない",
                                                              "2006 : DEFAULT リールが存在しない",
                                                              "2007 : クライアントのバグ発生",
                                                              "2008 : Facebookシェア失敗",
                                                              "2009 : IAP購入開始時にIDがnull",
                                                              "2010 : IAP初期化失敗",
                                                              "2011 : ファイル読み込み失敗",
                                                              "2012 : エラーにより Welcome Bonus まで達せず",
                                                              "2013 : ボーナスゲームの結果が無い",
                                                              "2014 : Ads 失敗",
                                                              "2015 : Ads サポート外",
                                                              "2016 : WebGL購入失敗",
                                                              "2017 : Ads 初期化失敗",
                                                              "2018 : ボーナスルーレットの結果が無い",
                                                              "2019 : ボーナスルーレットリスピンの結果が無い",
                                                              "3001 : ボーナスルーレットが長時間回っている",
                                                              "3002 : ゲームの起動に時間が掛かっている",
                                                              "3003 : リールが長時間回っている",
                                                              "3004 : シェア処理が長時間終了しない",
                                                              "3005 : ローカルからステージ情報を取得",
                                                              "4001 : その他未対応のもの",
                                                              "4002 : テスト用"};
    // Ties the descriptions above to the codes; ClientLogs reads them through ID_TO_MESSAGE. The
    // macro is given only the word MESSAGE, so the name of the table has to keep matching it.
    ENUM_TABLE(MESSAGE)
};

}  // namespace Kd521
