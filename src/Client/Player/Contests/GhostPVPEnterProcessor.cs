using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Lets the player into ghost PVP, its rehearsal or its shop, or tells her that it is closed. Made anew for each
/// attempt.
/// </summary>
public sealed class GhostPVPEnterProcessor(IUserGhostPVPMapper userGhostPVPMapper)
{
    const string ClosedMessageKey = "SVC_NOT_OPEN_PVP";
    const string ShopName = "GPSHOP";

    /// <summary>As the server said when it was last asked.</summary>
    public static bool AlwaysClosed { get; private set; }

    /// <summary>Whether a part of the menu is open; it tells the player when it isn't. The menu sets it.</summary>
    public static Func<string, bool> CheckOpenContents { get; set; } = static _ => true;

    static IWebUI UI => WebRequest2.UI;

    /// <summary>Also while the week is settled.</summary>
    public bool IsClosedTime() => AlwaysClosed || userGhostPVPMapper.IsClosed();

    /// <summary>To the opponents, or first to the rehearsal of the week.</summary>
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

    /// <summary>Asks the server; without an answer it counts as closed.</summary>
    public static void CheckOpenShop(Action onOpen, Action onClosed) =>
        new WebRequest2()
            .getShopInfo()
            .SendWithReply<GetShopInfoResponse>(reply =>
                (reply?.ShopList?.Find(static shop => shop.Name == ShopName) is { OpenYN: true } ? onOpen : onClosed)()
            );

    void CheckOpen(bool rehearsalOnly) =>
        new WebRequest2()
            .getPvpInfo()
            .SendWithReply<GetPvpInfoResponse>(reply =>
            {
                AlwaysClosed = reply is not { IsOpen: true };
                TryEnter(rehearsalOnly);
            });

    /// <summary>
    /// What the last week earned comes first. Its answer lists no gifts, so all that they can change is asked for
    /// behind it.
    /// </summary>
    void TryEnter(bool rehearsalOnly) =>
        new WebRequest2()
            .getPvpRankingReward()
            .getHoldings()
            .getRehearsalInfo()
            .LoadingRequest(reply =>
            {
                void Go() =>
                    OpenScene(
                        rehearsalOnly,
                        WebResponseProcessor
                            .FindResult<GetRehearsalInfoResponse>(WebProtocol.getRehearsalInfo, reply)
                            ?.RehearsalInfo
                    );
                if (
                    WebResponseProcessor.FindResult<GetPvpRankingRewardResponse>(
                        WebProtocol.getPvpRankingReward,
                        reply
                    ) is
                    { Status: true } closed
                )
                    UI.OpenPopup(
                        "GhostPVPGetRewardPopup",
                        new GhostPVPGetRewardPopupParam
                        {
                            LastRanking = closed.Ranking,
                            LastRankingGrade = closed.RankingGrade,
                            Reward = userGhostPVPMapper.GetMyPvpRankingReward(),
                        },
                        Go
                    );
                else
                    Go();
            });

    void OpenScene(bool rehearsalOnly, RehearsalInfo? rehearsal)
    {
        if (AlwaysClosed)
            UI.ShowMessage(ClosedMessageKey);
        else if (IsClosedTime())
            UI.OpenPopup("GhostPVPDeterminePopup");
        else if (rehearsal == null)
            return;
        else if (rehearsalOnly || rehearsal.Asset is not { PlayCount: not 0 })
            UI.OpenScene(GameDefine.ENUM_SCENE_PVP_REHEARSAL, param: new GhostPVPRehearsalSceneParam());
        else
            new WebRequest2()
                .checkPvpResult()
                .getMyPvpRanking()
                .LoadingRequest(static _ => UI.OpenScene(GameDefine.ENUM_SCENE_PVP, param: new GhostPVPSceneParam()));
    }
}
