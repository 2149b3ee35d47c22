using System.Globalization;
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
        if (Running == null)
            ShowState(State.StartUI);
        else
            ShowState(Init.Param.ShowResult ? State.ResultUI : State.LoopUI);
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
        option.AutoLoopState = state;
        option.SettedLoopCount = count.Value;
        option.MaxLvSettedCharCount = Running is { OptStarMaxLevel: not AutoLoopExitOpt.MAXLEVEL_NONE }
            ? Running.MaxLvSettedCharCount
            : GetDeckStars().Count(static star => star.IsMaxLevel());
        option.SetMAXLevelOpt(allStar: maxLevelAllStar is { EnabledFlag: true, CheckValue: true }, oneStar: false);
        Init.Param.AutoLoopOptionEvent?.Invoke(option);
    }

    int GetPlayableCount()
    {
        if (Init.SelectedStageData is not { } stage)
            return 0;
        var player = Init.Player.User;
        int stamina = IsRank ? player.PvpStamina : player.Stamina;
        return LoopCount.GetAffordablePlays(stamina, stage.UserStage.RequiredTicketCount);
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
        int appliedSteps = 0;
        while (isPressed)
        {
            int steps = (int)Math.Max(0, (Clock.FrameStartTime - startTime) * StepsPerSecond);
            if (steps > appliedSteps)
            {
                SetCount(count.Value + step * (steps - appliedSteps));
                appliedSteps = steps;
            }
            yield return null;
        }
    }

    /// <summary>Applies the number that was entered. Invalid input selects the maximum.</summary>
    void OnInputSubmit()
    {
        bool isNumber = int.TryParse(
            countInput.Text,
            NumberStyles.None,
            CultureInfo.InvariantCulture,
            out int enteredCount
        );
        SetCount(isNumber ? enteredCount : count.Max);
    }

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
        var stageKey = popupParam.StageKey;
        var stage = stageKey.StageMode switch
        {
            StageModeType.Quick => userDataManager.QuickPlayManager.GetStageData(stageKey.StageId),
            StageModeType.Rank => userDataManager.RankPlayManager.GetStageData(stageKey.StageId),
            _ => null,
        };
        if (stage?.StageBase?.Song is { } song)
            userDataManager.DeckManager.SetStateElement(song.Element);
        return new AutoLoopPopupInitData { Param = popupParam, SelectedStageData = stage };
    }
}
