using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Opens ghost PVP, its rehearsal or its shop, or tells the player that it is closed.</summary>
public sealed class GhostPVPEnterProcessor(IUserGhostPVPMapper userGhostPVPMapper)
{
    const string ClosedMessageKey = "SVC_NOT_OPEN_PVP";
    const string ShopName = "GPSHOP";

    /// <summary>Whether the server reported ghost PVP as closed at the last request, or that request failed.</summary>
    public static bool AlwaysClosed { get; private set; }

    /// <summary>
    /// Returns whether a feature in the menus is unlocked. If not, it tells the player so. Set by the menu.
    /// </summary>
    public static Func<string, bool> CheckOpenContents { get; set; } = static _ => true;

    static IWebUI UI => WebRequest2.UI;

    /// <summary>
    /// Returns whether ghost PVP is closed, either by the server or while the results of the week are calculated.
    /// </summary>
    public bool IsClosedTime() => AlwaysClosed || userGhostPVPMapper.IsClosed();

    /// <summary>
    /// Opens the list of opponents. If the player has not rehearsed this week, opens the rehearsal instead.
    /// </summary>
    public void Enter(bool fromMainLobby)
    {
        if (fromMainLobby)
            GameStateManager.Instance.Bubble(new RehearsalFromMainLobbyState { FromMainLobby = true });
        CheckOpen(rehearsalOnly: false);
    }

    public void EnterRehearsal() => CheckOpen(rehearsalOnly: true);

    public void EnterPvpShop()
    {
        if (CheckOpenContents("GP_SHOP"))
            CheckOpenShop(
                static () => UI.OpenScene(GameDefine.ENUM_SCENE_PVP_SHOP),
                static () => UI.ShowMessage(ClosedMessageKey)
            );
    }

    /// <summary>Requests from the server whether the shop is open. If the request fails, it counts as closed.</summary>
    public static void CheckOpenShop(Action onOpen, Action onClosed) =>
        new WebRequest2()
            .getShopInfo()
            .SendWithReply<GetShopInfoResponse>(reply =>
            {
                if (reply?.ShopList.Find(static shop => shop.Name == ShopName) is { OpenYN: true })
                    onOpen();
                else
                    onClosed();
            });

    void CheckOpen(bool rehearsalOnly) =>
        new WebRequest2()
            .getPvpInfo()
            .SendWithReply<GetPvpInfoResponse>(reply =>
            {
                AlwaysClosed = reply is not { IsOpen: true };
                TryEnter(rehearsalOnly);
            });

    /// <summary>
    /// Collects the reward for the last week, shows it, and then opens the scene. The reply does not list what the
    /// player received, so their possessions are requested along with it.
    /// </summary>
    void TryEnter(bool rehearsalOnly) =>
        new WebRequest2()
            .getPvpRankingReward()
            .getHoldings()
            .getRehearsalInfo()
            .LoadingRequest(reply =>
            {
                var lastWeek = WebResponseProcessor.FindResult<GetPvpRankingRewardResponse>(
                    WebProtocol.getPvpRankingReward,
                    reply
                );
                if (lastWeek is { Status: true })
                    ShowReward(lastWeek, closed: Continue);
                else
                    Continue();

                void Continue()
                {
                    var result = WebResponseProcessor.FindResult<GetRehearsalInfoResponse>(
                        WebProtocol.getRehearsalInfo,
                        reply
                    );
                    OpenScene(rehearsalOnly, result?.RehearsalInfo);
                }
            });

    void ShowReward(GetPvpRankingRewardResponse lastWeek, Action closed) =>
        UI.OpenPopup(
            "GhostPVPGetRewardPopup",
            new GhostPVPGetRewardPopupParam
            {
                LastRanking = lastWeek.Ranking,
                LastRankingGrade = lastWeek.RankingGrade,
                Reward = userGhostPVPMapper.GetMyPvpRankingReward(),
            },
            closed
        );

    void OpenScene(bool rehearsalOnly, RehearsalInfo? rehearsal)
    {
        if (AlwaysClosed)
            UI.ShowMessage(ClosedMessageKey);
        else if (IsClosedTime())
            UI.OpenPopup("GhostPVPDeterminePopup");
        else if (rehearsal == null)
            return; // The server has rejected the command.
        else if (rehearsalOnly || rehearsal.Asset is not { PlayCount: not 0 })
            UI.OpenScene(GameDefine.ENUM_SCENE_PVP_REHEARSAL, param: new GhostPVPRehearsalSceneParam());
        else
            new WebRequest2()
                .checkPvpResult()
                .getMyPvpRanking()
                .LoadingRequest(static _ => UI.OpenScene(GameDefine.ENUM_SCENE_PVP, param: new GhostPVPSceneParam()));
    }
}
