using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What a stage brought that was cleared without a play.</summary>
[LoadingBlockDefinition(typeof(AdventureStageClearPopupLoadingBlock))]
public sealed class AdventureStageClearPopup : DataPopup
{
    const int MostGifts = 6;

    readonly MissionRewardSlot[] RewardSlots =
    [
        .. Enumerable.Range(0, MostGifts).Select(static _ => new MissionRewardSlot()),
    ];

    protected override void Build()
    {
        var window = PopupCard(
            "gift",
            Title("ADVENTURE_GIFTS".UiLocalize()),
            Row(Theme.ListGap, RewardSlots),
            Button("COMMON_TEXT_OK".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth).Then(Close)
        );
        window.Gap = ButtonsDown;
        Dress(window);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        var rewards = ((AdventureStageClearPopupInitData)InitData!).rewards;
        for (int i = 0; i < RewardSlots.Length; i++)
        {
            RewardSlots[i].Object.Active = i < rewards.Count;
            if (i < rewards.Count)
                RewardSlots[i].OnPropertyChanged(VL2Util.MakeRewardData(rewards[i]));
        }
    }

    protected override void OnClose() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Ok);
}

public sealed class AdventureStageClearPopupParam : PopupParam
{
    public IReadOnlyList<Reward> rewards { get; init; } = [];
}

public sealed class AdventureStageClearPopupInitData : PopupInitData
{
    public IReadOnlyList<Reward> rewards { get; init; } = [];
}

public sealed class AdventureStageClearPopupLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new AdventureStageClearPopupInitData { rewards = ((AdventureStageClearPopupParam)param!).rewards };
}

/// <summary>The legend is beaten: her picture fills the screen for a moment.</summary>
[LoadingBlockDefinition(typeof(AdventureBossClearPopupLoadingBlock))]
public sealed class AdventureBossClearPopup : DataPopup
{
    const string EndAnimation = "EndAnimation";
    const double Seconds = 2.5;

    readonly Image CharacterTexture = new();
    readonly Image CharacterTextureShadow = new() { Color = Theme.Rgb(0x2a1270) };

    protected override void Build()
    {
        var word = new Label("ADVENTURE_LEGEND".UiLocalize())
        {
            Size = 260,
            Italic = true,
            Gradient = (SKColors.White, Theme.Rgb(0xffd75e)),
            Outline = (Theme.Rgb(0x5a23c4), 26),
            Shadow = (Theme.Rgb(0x1a0a45), 0, 14, 0),
        };
        Widget behind = new Widget().With(CharacterTextureShadow.Covering());
        Widget front = new Widget().With(CharacterTexture.Covering());
        Present(new Shape(0, 0, Theme.Night).Covering(), behind, front, word.At(0, -330));
        var show = word.Object.Add<ClipPlayer>();
        show.DefaultClip = "Show";
        show.Add(
            new Clip("Show", Seconds, Repeat.Hold)
                .Move(behind, new(-260, 0, 0), new(-90, 0, 0), Ease.OutCubic)
                .Move(front, new(160, 0, 0), default, Ease.OutCubic, (0, 0.6))
                .Scale(word, 1.6f, 1, Ease.OutBack, (0.3, 0.7))
                .Fade(word, 0, 1, during: (0.3, 0.45))
                .AtEnd(EndAnimation, Object)
        );
    }

    protected override void OnOpen()
    {
        ApplySeasonInfo(((AdventureBossClearPopupInitData)InitData!).LegendStarTexture);
        VL2AudioPlayer.Play(eSoundList.SFX_Adv_Legend_Clear);
    }

    protected override void OnClose() { }

    public override void OnAnimationEventImpl(string text)
    {
        if (text == EndAnimation)
            Close();
        else
            base.OnAnimationEventImpl(text);
    }

    void ApplySeasonInfo(string legendStarTexture)
    {
        if (legendStarTexture == "")
            return;
        CharacterTexture.Object.Active = CharacterTextureShadow.Object.Active = false;
        VL2Util.SetAdventureImage(
            CharacterTextureShadow,
            legendStarTexture,
            () => CharacterTextureShadow.Object.Active = true
        );
        VL2Util.SetAdventureImage(
            CharacterTexture,
            legendStarTexture,
            () =>
            {
                CharacterTexture.Object.Active = true;
                CharacterTexture.Object.Need<AlphaTween>().Play(0, 1, 0.1);
            }
        );
    }
}

public sealed class AdventureBossClearPopupInitData : PopupInitData
{
    public string LegendStarTexture { get; init; } = "";
}

public sealed class AdventureBossClearPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        new AdventureBossClearPopupInitData
        {
            LegendStarTexture =
                tableDataManager
                    .AdventureManager.GetAdventureUI(userDataManager.AdventureManager.GetCurrentSeasonId())
                    ?.LegendStarTexture
                ?? "",
        };
}
