using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.AutoPlayOption;

namespace Velmora;

/// <summary>
/// Lets the player choose how often the game plays a stage automatically, change or stop a running loop, and see its
/// rewards. This popup only reports the settings to its caller, which starts the play.
/// </summary>
[LoadingBlockDefinition(typeof(AutoLoopLoadingBlock))]
public sealed partial class AutoLoopPopup : DataPopup
{
    const double HoldSeconds = 0.5;
    const double StepsPerSecond = 60;

    LoopCount count = null!;
    bool isPressed;

    /// <summary>
    /// The parts of the popup: the settings of a new loop, those of the running loop, and the rewards after its end.
    /// </summary>
    public enum State
    {
        StartUI,
        LoopUI,
        ResultUI,
    }

    AutoLoopPopupInitData Init => (AutoLoopPopupInitData)InitData!;
    AutoPlayOption? Running => Init.Param.AutoPlayOption;
    bool IsRank => Init.Param.StageKey.StageMode == StageModeType.Rank;

    public override void OnInitialize()
    {
        ShowState(
            Running == null ? State.StartUI
            : Init.Param.ShowResult ? State.ResultUI
            : State.LoopUI
        );
        count = new(Running, GetPlayableCount(), Init.Param.StageClearScene);
        ShowCount();

        var stars = GetDeckStars();
        maxLevelAllStar.SetCheck(Running is { OptStarMaxLevel: AutoLoopExitOpt.MAXLEVEL_ALLSTAR });
        maxLevelAllStar.SetEnabled(stars.Any(static star => !star.IsMaxLevel()));
        foreach (var reward in Running?.AccumulatedRewardList ?? [])
            AddReward(reward);
    }

    protected override void OnOpen() { }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);

    void OnClickStartGame() => ReportSettings(eAutoLoopState.SETTED);

    void OnClickSave()
    {
        Close();
        if (Running is { AutoLoopState: eAutoLoopState.SETTED })
            ReportSettings(eAutoLoopState.SETTED);
    }

    void OnClickStopAutoLoop()
    {
        ShowState(State.ResultUI);
        if (Running != null)
            ReportSettings(eAutoLoopState.STOP);
    }

    void ReportSettings(eAutoLoopState state)
    {
        var option = Running?.Clone() ?? new();
        (option.AutoLoopState, option.SettedLoopCount) = (state, count.Value);
        option.MaxLvSettedCharCount = Running is { OptStarMaxLevel: not AutoLoopExitOpt.MAXLEVEL_NONE }
            ? Running.MaxLvSettedCharCount
            : GetDeckStars().Count(static star => star.IsMaxLevel());
        option.SetMAXLevelOpt(allStar: maxLevelAllStar is { EnabledFlag: true, CheckValue: true }, oneStar: false);
        Init.Param.AutoLoopOptionEvent?.Invoke(option);
    }

    int GetPlayableCount()
    {
        var player = Init.Player.User;
        return Init.SelectedStageData is { } stage
            ? LoopCount.GetAffordablePlays(
                IsRank ? player.PvpStamina : player.Stamina,
                stage.UserStage.RequiredTicketCount
            )
            : 0;
    }

    IReadOnlyList<CharacterData> GetDeckStars() =>
        [.. Init.Player.DeckManager.GetDeck().Select(static slot => slot?.CharacterData).OfType<CharacterData>()];

    void SetCount(int newCount)
    {
        count.Set(newCount);
        ShowCount();
    }

    void Press(int step)
    {
        if (isPressed)
            return;
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
        isPressed = true;
        SetCount(count.Value + step);
        Run(Repeat(step));
    }

    void Release() => isPressed = false;

    /// <summary>Changes the number quickly while the button is held, after a short delay.</summary>
    IEnumerator<object?> Repeat(int step)
    {
        double startTime = Clock.FrameStartTime + HoldSeconds;
        for (int appliedSteps = 0; isPressed; )
        {
            int steps = (int)Math.Max(0, (Clock.FrameStartTime - startTime) * StepsPerSecond);
            if (steps > appliedSteps)
                SetCount(count.Value + step * (steps - appliedSteps));
            appliedSteps = Math.Max(appliedSteps, steps);
            yield return null;
        }
    }

    /// <summary>Applies the number that was entered. Invalid input selects the maximum.</summary>
    void OnInputSubmit() =>
        SetCount(
            int.TryParse(countInput.Text, NumberStyles.None, CultureInfo.InvariantCulture, out int enteredCount)
                ? enteredCount
                : count.Max
        );

    void OnInputFocus()
    {
        if (countInput.IsFocused)
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
            countInput.Text = "";
        }
        else if (countInput.Text == "")
            ShowCount(); // Nothing was entered, so restore the number.
        else
            OnInputSubmit();
    }
}

public sealed class AutoLoopPopupInitData : PopupInitData
{
    public required AutoLoopPopupParam Param { get; init; }

    /// <summary>The stage to repeat, or null if its mode does not support loops.</summary>
    public StageData? SelectedStageData { get; init; }
}

public sealed class AutoLoopLoadingBlock : VL2PopupLoadingBlock
{
    /// <summary>Also passes the element of the song to the deck, because stars with this element get a bonus.</summary>
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = (AutoLoopPopupParam)param!;
        var stageKey = popupParam.StageKey.StageMode switch
        {
            StageModeType.Quick => userDataManager.QuickPlayManager.GetStageData(popupParam.StageKey.StageId),
            StageModeType.Rank => userDataManager.RankPlayManager.GetStageData(popupParam.StageKey.StageId),
            _ => null,
        };
        if (stageKey?.StageBase?.Song is { } song)
            userDataManager.DeckManager.SetStateElement(song.Element);
        return new AutoLoopPopupInitData { Param = popupParam, SelectedStageData = stageKey };
    }
}
