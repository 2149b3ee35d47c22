using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class AutoLoopPopup
{
    const float CountWidth = 190;
    const float CountHeight = 120;
    const float CountFontSize = 96;
    const float MinMaxButtonWidth = 120;
    const int RewardColumnCount = 6;

    readonly Label description = Message("", ContentWidth);
    readonly TextInput countInput = new TextInput
    {
        Label = { Size = CountFontSize, Color = Theme.TextColor },
        CaretColor = Theme.Controls.InputCaretColor,
    }.Sized(CountWidth, CountHeight);
    readonly VL2Checkbox maxLevelAllStar = Checkbox();
    readonly Grid rewards = Grid(RewardColumnCount, Theme.ListGap);
    Row countRow = null!;
    Row exitOption = null!;
    Row startUI = null!;
    Row loopUI = null!;
    Row resultUI = null!;

    protected override void Build()
    {
        countInput.Submitted += OnInputSubmit;
        countInput.FocusChanged += OnInputFocus;
        // Center the number.
        countInput.Changed += () => countInput.Padding = (CountWidth - countInput.Label.TextSize.Width) / 2;
        maxLevelAllStar.DisabledClicked.Add(static () =>
            NewCommonPopup.CreateOneEx("AUTOPLAY_POPUP_ALLMAXLEVEL").Open()
        );

        countRow = Row(
            Theme.Gap,
            Button("AUTOLOOP_MIN".UiLocalize(), width: MinMaxButtonWidth).OnClick(() => SetCount(count.Min)),
            StepButton("minus", -1),
            new Shape(CountWidth, CountHeight, Theme.BoxColor, Theme.Cards.Radius).With(countInput),
            StepButton("plus", 1),
            Button("AUTOLOOP_MAX".UiLocalize(), width: MinMaxButtonWidth).OnClick(() => SetCount(count.Max))
        );
        exitOption = Row(
            Theme.ListGap,
            maxLevelAllStar,
            Text("AUTOLOOP_STOP_AT_MAX".UiLocalize(), Theme.FontSizes.Tab)
        );
        startUI = Row(Theme.Popups.ButtonGap, TextButton("AUTOLOOP_START", ButtonStyles.Primary, OnClickStartGame));
        loopUI = Row(
            Theme.Popups.ButtonGap,
            TextButton("AUTOLOOP_STOP", ButtonStyles.Plain, OnClickStopAutoLoop),
            TextButton("AUTOLOOP_SAVE", ButtonStyles.Primary, OnClickSave)
        );
        resultUI = Row(Theme.Popups.ButtonGap, TextButton("AUTOLOOP_OK", ButtonStyles.Primary, Close));

        var window = PopupCard(
            "retry",
            Title("AUTOLOOP_TITLE".UiLocalize()),
            description,
            countRow,
            exitOption,
            rewards,
            startUI,
            loopUI,
            resultUI
        );
        CloseButton(window).OnClick(Close);
        SetContent(window);

        static VL2ButtonDirection TextButton(string key, ButtonStyle style, Action clicked) =>
            Button(key.UiLocalize(), style, Theme.Popups.ButtonWidth).OnClick(clicked);
    }

    VL2ButtonDirection StepButton(string icon, int step)
    {
        var button = new VL2ButtonDirection(
            "",
            ButtonStyles.Round,
            Theme.Buttons.RoundSize,
            Theme.Buttons.RoundSize,
            icon,
            Theme.Buttons.RoundIconSize
        );
        // Shows that the button is being held.
        var holdRing = button.Object.Add<PressedTimer>();
        holdRing.IsEnabled = false;
        var trigger = button.Object.GetOrAdd<Trigger>();
        trigger.Pressed.Add(() =>
        {
            holdRing.IsEnabled = true;
            Press(step);
        });
        trigger.Released.Add(StopHolding);
        trigger.DraggedOut.Add(StopHolding);
        return button;

        void StopHolding()
        {
            holdRing.IsEnabled = false;
            Release();
        }
    }

    void ShowState(State state)
    {
        startUI.Object.Active = state == State.StartUI;
        loopUI.Object.Active = state == State.LoopUI;
        resultUI.Object.Active = state == State.ResultUI;
        countRow.Object.Active = state != State.ResultUI;
        exitOption.Object.Active = state != State.ResultUI && !IsRank;
        rewards.Object.Active = state != State.StartUI;
        description.Text = GetDescriptionKey(state).UiLocalize();
    }

    /// <summary>
    /// Returns the key of the description. A loop that is stopped during its first song has no rewards yet.
    /// </summary>
    string GetDescriptionKey(State state)
    {
        if (state == State.ResultUI)
            return Running is { AccumulatedRewardList.Count: > 0 } ? "AUTOLOOP_BROUGHT" : "AUTOLOOP_ENDS";
        return IsRank ? "AUTOLOOP_RANK_POPUP_DESC" : "AUTOLOOP_POPUP_DESC";
    }

    void ShowCount()
    {
        countInput.MaxLength = $"{count.Max}".Length;
        countInput.Text = $"{count.Value}";
    }

    void AddReward(RewardData reward)
    {
        var slot = new MissionRewardSlot();
        rewards.With(slot);
        slot.OnPropertyChanged(VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue));
    }
}
