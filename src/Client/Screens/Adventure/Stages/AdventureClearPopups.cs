using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the rewards after a stage was cleared without a play.</summary>
[LoadingBlockDefinition(typeof(AdventureStageClearPopupLoadingBlock))]
public sealed class AdventureStageClearPopup : DataPopup
{
    const int MaxRewards = 6;

    readonly RewardRow rewardRow = new() { Gap = Theme.ListGap };

    protected override void Build()
    {
        var window = PopupCard(
            "gift",
            Title("ADVENTURE_GIFTS".UiLocalize()),
            rewardRow,
            Button("COMMON_TEXT_OK".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth).OnClick(Close)
        );
        window.Gap = GapAboveButtons;
        SetContent(window);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        rewardRow.Show(((AdventureStageClearPopupInitData)InitData!).rewards.Take(MaxRewards));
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

/// <summary>Shows an image of the defeated legend on the full screen for a moment, and closes by itself.</summary>
[LoadingBlockDefinition(typeof(AdventureBossClearPopupLoadingBlock))]
public sealed class AdventureBossClearPopup : DataPopup
{
    const string EndAnimation = "EndAnimation";
    const double Seconds = 2.5;

    readonly Image CharacterTexture = new();
    readonly Image CharacterTextureShadow = new() { Color = Theme.Rgb(0x2a1270) };

    protected override void Build()
    {
        var title = new Label("ADVENTURE_LEGEND".UiLocalize())
        {
            Size = 260,
            Italic = true,
            Gradient = (SKColors.White, Theme.Rgb(0xffd75e)),
            Outline = (Theme.Rgb(0x5a23c4), 26),
            Shadow = (Theme.Rgb(0x1a0a45), 0, 14, 0),
        };
        Widget shadowLayer = new Widget().With(CharacterTextureShadow.CoveringWindow());
        Widget characterLayer = new Widget().With(CharacterTexture.CoveringWindow());
        SetOverlayContent(
            new Shape(0, 0, Theme.Night).CoveringWindow(),
            shadowLayer,
            characterLayer,
            title.At(0, -330)
        );
        var animation = title.Object.Add<AnimationPlayer>();
        animation.DefaultClip = "Show";
        animation.Add(
            new Clip("Show", Seconds, Repeat.Hold)
                .Move(shadowLayer, new(-260, 0, 0), new(-90, 0, 0), Ease.OutCubic)
                .Move(characterLayer, new(160, 0, 0), default, Ease.OutCubic, (0, 0.6))
                .Scale(title, 1.6f, 1, Ease.OutBack, (0.3, 0.7))
                .Fade(title, 0, 1, during: (0.3, 0.45))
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
        CharacterTextureShadow.Object.Active = false;
        CharacterTexture.Object.Active = false;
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
                CharacterTexture.Object.GetOrAdd<AlphaTween>().Play(0, 1, 0.1);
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
