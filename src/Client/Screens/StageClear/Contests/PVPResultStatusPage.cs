using Orrik.Foundation;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>Result page of a duel, with the scores of both players and the changes of their ratings.</summary>
public sealed partial class PVPResultStatusPage : ResultStatusPage
{
    public override StageClearPageType CurrentPage => StageClearPageType.PVPResultStatusPage;

    public override void Initialize(InitDataBase initData)
    {
        base.Initialize(initData);
        var play = Data.Play;
        var player = Data.Mappers.Player;
        var ranks = play.PvpRankupResult;
        var opponent = player.GhostPVPManager.GetSelectedMatchItem();
        playerSide.Show(
            player.User.GetDisplayName(),
            player.User.Level,
            Data.Mappers.Leader,
            play.TotalScore,
            ranks?.PrevElo ?? 0,
            ranks?.NewElo ?? 0,
            ranks?.NewRankGrade ?? 0
        );
        opponentSide.Show(
            opponent?.Nickname ?? "",
            opponent?.Level ?? 1,
            player.GhostPVPManager.GetRivalLeader(player.CharacterManager),
            opponent?.OpponentScore ?? 0,
            ranks?.PrevOpponentElo ?? 0,
            ranks?.NewOpponentElo ?? 0,
            ranks?.NewOpponentRankGrade ?? 0
        );
        outcome.Text = (play.Win ? "STAGECLEAR_WIN" : "STAGECLEAR_LOSE").UiLocalize();
        if (!play.Win)
            playerSide.ShowDefeat(colorChanger, set: 0);
    }

    public override void OnAnimationEventImpl(string text)
    {
        base.OnAnimationEventImpl(text);
        switch (text)
        {
            case "ShowPVPJudgement":
                foreach (var row in Rows)
                    row.Roll();
                break;
            case "ShowPVPScore":
                playerSide.ShowScore();
                opponentSide.ShowScore();
                break;
            case "ShowPVPElo":
                playerSide.RollRating();
                opponentSide.ShowRating();
                break;
        }
    }

    public override void ShowPopups()
    {
        base.ShowPopups();
        foreach (var side in (ReadOnlySpan<DuelSide>)[playerSide, opponentSide])
        {
            side.ShowScore();
            side.ShowRating();
        }
    }
}
