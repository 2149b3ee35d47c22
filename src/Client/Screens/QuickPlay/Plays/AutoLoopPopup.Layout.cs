using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class AutoLoopPopup
{
    const float CountWidth = 190;
    const float CountHeight = 120;
    const float CountSize = 96;
    const float EdgeWidth = 120;
    const int RewardsPerLine = 6;

    readonly Label description = Message("", InnerWidth);
    readonly TextInput countInput = new TextInput
    {
        Label = { Size = CountSize, Color = Theme.Ink },
        CaretColor = Theme.Controls.InputCaret,
    }.Sized(CountWidth, CountHeight);
    readonly VL2Checkbox maxLevelAllStar = Checkbox();
    readonly Grid rewards = Grid(RewardsPerLine, Theme.ListGap);
    Row numbers = null!;
    Row exitOption = null!;
    Row startUI = null!;
    Row loopUI = null!;
    Row resultUI = null!;

    protected override void Build()
    {
        countInput.Submitted += OnInputSubmit;
        countInput.FocusChanged += OnInputFocus;
        countInput.Changed += () => countInput.Padding = (CountWidth - countInput.Label.PrintedSize.Width) / 2; // in the middle
        maxLevelAllStar.Refused.Add(static () => NewCommonPopup.CreateOneEx("AUTOPLAY_POPUP_ALLMAXLEVEL").Open());

        var window = PopupCard(
            "retry",
            Title("AUTOLOOP_TITLE".UiLocalize()),
            description,
            numbers = Row(
                Theme.Gap,
                Button("AUTOLOOP_MIN".UiLocalize(), width: EdgeWidth).Then(() => Set(count.Min)),
                StepButton("minus", -1),
                new Shape(CountWidth, CountHeight, Theme.Box, Theme.Cards.Radius).With(countInput),
                StepButton("plus", 1),
                Button("AUTOLOOP_MAX".UiLocalize(), width: EdgeWidth).Then(() => Set(count.Max))
            ),
            exitOption = Row(Theme.ListGap, maxLevelAllStar, Text("AUTOLOOP_STOP_AT_MAX".UiLocalize(), Theme.Text.Tab)),
            rewards,
            startUI = Row(Theme.Popups.ButtonGap, Way("AUTOLOOP_START", Look.Go, OnClickStartGame)),
            loopUI = Row(
                Theme.Popups.ButtonGap,
                Way("AUTOLOOP_STOP", Look.Plain, OnClickStopAutoLoop),
                Way("AUTOLOOP_SAVE", Look.Go, OnClickSave)
            ),
            resultUI = Row(Theme.Popups.ButtonGap, Way("AUTOLOOP_OK", Look.Go, Close))
        );
        CloseButton(window).Then(Close);
        Dress(window);

        static VL2ButtonDirection Way(string key, ButtonLook look, Action clicked) =>
            Button(key.UiLocalize(), look, Theme.Popups.ButtonWidth).Then(clicked);
    }

    VL2ButtonDirection StepButton(string icon, int step)
    {
        var button = new VL2ButtonDirection(
            "",
            Look.Round,
            Theme.Buttons.RoundSize,
            Theme.Buttons.RoundSize,
            icon,
            Theme.Buttons.RoundIcon
        );
        var held = button.Object.Add<PressedTimer>();
        held.IsEnabled = false;
        var trigger = button.Object.Need<Trigger>();
        trigger.Pressed.Add(() =>
        {
            held.IsEnabled = true;
            Press(step);
        });
        foreach (var end in (ReadOnlySpan<HandlerList>)[trigger.Released, trigger.DraggedOut])
            end.Add(() =>
            {
                held.IsEnabled = false;
                Release();
            });
        return button;
    }

    void ShowState(State state)
    {
        startUI.Object.Active = state == State.StartUI;
        loopUI.Object.Active = state == State.LoopUI;
        resultUI.Object.Active = state == State.ResultUI;
        numbers.Object.Active = state != State.ResultUI;
        exitOption.Object.Active = state != State.ResultUI && !IsRank;
        rewards.Object.Active = state != State.StartUI;
        description.Text = WordsFor(state).UiLocalize();
    }

    /// <summary>A loop that is stopped in its first song has brought nothing yet.</summary>
    string WordsFor(State state) =>
        state switch
        {
            State.ResultUI => Running is { AccumulatedRewardList.Count: > 0 } ? "AUTOLOOP_BROUGHT" : "AUTOLOOP_ENDS",
            _ => IsRank ? "AUTOLOOP_RANK_POPUP_DESC" : "AUTOLOOP_POPUP_DESC",
        };

    void ShowCount()
    {
        countInput.Limit = $"{count.Max}".Length;
        countInput.Text = $"{count.Value}";
    }

    void AddReward(RewardData reward)
    {
        var slot = new MissionRewardSlot();
        rewards.With(slot);
        slot.OnPropertyChanged(VL2Util.MakeRewardData(reward.RewardType, reward.RewardId, reward.RewardValue));
    }
}
