/*
 * Opens a popup that shows how much experience each star has gained on a tour and counts the
 * numbers up. Create wraps the results in a parameter, and the loading block copies them into the
 * init data that the popup reads. OnOpen fills the slots and the total, but the counting waits for
 * an animation event that Build attaches to the end of the opening clip. CountUp then starts all
 * counters together and plays a sound until they are done.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

public sealed class AwakeTourExpPopupParam : PopupParam
{
    public required IReadOnlyList<CharacterResultData> CharacterResults { get; init; }
}

public sealed class AwakeTourExpPopupInitData : PopupInitData
{
    public required IReadOnlyList<CharacterResultData> CharacterResults { get; init; }
}

public sealed class AwakeTourExpPopupLoadingBlock : PopupLoadingBlock
{
    /// <summary>
    /// The parameter is required here: null or another type throws instead of opening a popup
    /// without results. Create passes the right one.
    /// </summary>
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new AwakeTourExpPopupInitData { CharacterResults = ((AwakeTourExpPopupParam)param!).CharacterResults };
}

/// <summary>Shows the experience points that the stars have gained on a tour.</summary>
[LoadingBlockDefinition(typeof(AwakeTourExpPopupLoadingBlock))]
public sealed class AwakeTourExpPopup : DataPopup
{
    const string StartExpAni = nameof(StartExpAni);
    const double CountSeconds = 1;
    const float SheetWidth = 1160;
    const float SheetHeight = 820;

    readonly BigCharacterDeckSlot[] slots =
    [
        .. Enumerable.Range(0, TourRules.SlotCount).Select(static _ => new BigCharacterDeckSlot()),
    ];
    /// <summary>
    /// Parallel to slots: the counter at an index drives the label of the slot at the same index.
    /// It is filled in the constructor because a field initializer can't use another instance
    /// field.
    /// </summary>
    readonly VL2NumberScrollDirection[] counters;
    readonly Label total = Text("", Theme.FontSizes.Body, Theme.Stars.GoodTextColor);

    public AwakeTourExpPopup() => counters = [.. slots.Select(static slot => slot.GainedExpLabel.Counting("+{0:N0}"))];

    AwakeTourExpPopupInitData Data => (AwakeTourExpPopupInitData)InitData!;

    public static AwakeTourExpPopup Create(IReadOnlyList<CharacterResultData> results) =>
        CreatePopup<AwakeTourExpPopup>(new AwakeTourExpPopupParam { CharacterResults = results });

    public override void OnAnimationEventImpl(string text)
    {
        base.OnAnimationEventImpl(text);
        if (text == StartExpAni)
            Run(CountUp());
    }

    protected override void Build()
    {
        var sheet = PopupSheet(
            SheetWidth,
            SheetHeight,
            Row(Theme.Gap, Title("TOUR_LEARNED".UiLocalize()), total),
            Row(Theme.Gap, slots),
            new Row { Height = Theme.Buttons.Height + 24 }.With(
                Button("STAGECLEAR_OK".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Close)
            )
        );
        SetContent(sheet);
        // Raises the event that OnAnimationEventImpl waits for. Without it the popup would open,
        // but CountUp would never run.
        Object.Get<AnimationPlayer>()!.Find(OpenClip)!.AtEnd(StartExpAni);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        int sum = 0;
        // Results are matched to slots by index. With fewer results than slots the remaining slots
        // are hidden, and results beyond the last slot are ignored.
        for (int i = 0; i < slots.Length; i++)
        {
            var result = Data.CharacterResults.ElementAtOrDefault(i);
            slots[i].Object.Active = result?.CharacterData != null;
            if (result == null)
                continue;
            slots[i].InitializeUI(result, Data.Tables.CharacterManager);
            // A result without an experience change counts as 0, which hides the label of its
            // slot.
            int gainedExp = result.ChangedCharacterExp?.ExpDelta ?? 0;
            slots[i].GainedExpLabel.Object.Active = gainedExp > 0;
            sum += gainedExp;
        }
        // The total appears at once and isn't counted up: gains of 120, 0 and 80 show as +200.
        total.Text = $"+{sum:N0}";
    }

    /// <summary>
    /// Closing the popup during the count would otherwise leave the sound of CountUp playing.
    /// </summary>
    protected override void OnClose() => VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);

    IEnumerator<object?> CountUp()
    {
        // The loop doesn't yield, so the counters of all visible slots start in the same frame and
        // a single wait covers them. AddExp is also called for a star without a gain; only her
        // counter is skipped.
        foreach (var (slot, counter) in slots.Zip(counters))
        {
            if (!slot.Object.Active)
                continue;
            int gainedExp = slot.AddExp();
            if (gainedExp <= 0)
                continue;
            counter.SetValue(0);
            counter.PlayTime = CountSeconds;
            counter.Play(gainedExp);
        }
        VL2AudioPlayer.PlayBGMSync(eSoundList.SFX_Star_Exp_Charge, VL2MusicChannelType.OutgameBgm2);
        yield return Wait.Seconds(CountSeconds);
        VL2AudioPlayer.StopBGM(VL2MusicChannelType.OutgameBgm2);
    }
}
