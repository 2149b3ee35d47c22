using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How many players like a star, and whether this one does.</summary>
public sealed class StarSweetPage : StarSweetPopupPageBase
{
    const float LightWidth = 560;
    const float FigureWidth = 480;
    const float HeartSize = 330;
    const float SideWidth = 560;
    const float ButtonWidth = 380;

    /// <summary>Of her whole figure, what fits into the light.</summary>
    static readonly float shown = PageHeight / (FigureWidth * 1278 / 568);

    readonly Shape light = new(LightWidth, PageHeight, Theme.Elements.None, Theme.Cards.Radius);
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = PageHeight - 20,
        Part = SKRect.Create(0, 0, 1, shown * (PageHeight - 20) / PageHeight),
    };
    readonly Label name = Title("");
    readonly Label count = new() { Size = Theme.Text.Title * 1.3f, Color = SKColors.White };
    readonly Label percent = Text("", Theme.Text.Title * 0.8f);
    readonly StarElementComponent element = new();
    readonly Icon heart = new("heart", HeartSize, Theme.Pink);
    readonly Bar gauge = Progress(SideWidth - 110, 0);
    readonly ScaleTween beat;

    /// <summary>One for both ways: the second press of a hurried finger takes nothing back.</summary>
    readonly VL2ButtonDirection likeButton = Button("", Look.Go, ButtonWidth, Theme.Buttons.MainHeight);
    bool isLiked;

    public StarSweetPage()
    {
        beat = heart.Object.Add<ScaleTween>();
        this.With(
            light.Lit().With(figure.At(0, -10)).At((LightWidth - PageWidth) / 2, 0),
            Column(
                    30,
                    Row(Theme.Gap, name, element),
                    heart.With(count.At(0, 14)),
                    Column(10, Small("STAR_LIKES_SHARE".UiLocalize()), Row(Theme.Buttons.IconGap, gauge, percent)),
                    new Row { Height = Theme.Buttons.MainHeight }.With(likeButton)
                )
                .At((PageWidth - SideWidth) / 2, 0)
        );
        likeButton.Clicked.Add(() => SetSweetCount(!isLiked));
    }

    public override void Init(StarSweetPopupInitData data)
    {
        base.Init(data);
        var star = data.SelectedCharacterData;
        name.ApplyName(star);
        element.UpdateUI(star);
        light.Fill = star.GetElement().Color();
        CharacterDataExtension.ApplyFullImage(figure, star);
        (count.Text, percent.Text, gauge.Value) = ("", "??%", 0);
        likeButton.Object.Active = false;
        new WebRequest2().getLikeCharacter([data.CharacterId]).LoadingRequest(_ => ApplySweetCount(), ApplySweetCount);
    }

    void SetSweetCount(bool likes)
    {
        if (!initData.CollectedCharacter)
        {
            Toast.Instance.ShowMiddleToast("STAR_RECOMMEND_CANNOT_ACTION".UiLocalize());
            return;
        }
        new WebRequest2()
            .setLikeCharacter(initData.CharacterId, likes)
            .Ask(
                this,
                isKept =>
                {
                    ApplySweetCount();
                    if (isKept && likes)
                        beat.Play(new(1.25f), new(1), 0.4, curve: Ease.OutBack);
                }
            );
    }

    /// <summary>Shows what is known, also when the server had nothing to say.</summary>
    void ApplySweetCount()
    {
        if (!Alive)
            return;
        var like = initData.Player.CharacterManager.GetCharacterLikeInfo(initData.CharacterId);
        (count.Text, percent.Text, gauge.Value) = (
            $"{like.LikeCount:N0}",
            $"{like.LikePercent}%",
            like.LikePercent * 0.01f
        );
        (likeButton.Look, likeButton.Text, likeButton.IconName) = like.IsLike
            ? (Look.Plain, "STAR_UNLIKE".UiLocalize(), "")
            : (Look.Go, "STAR_LIKE".UiLocalize(), "heart");
        (likeButton.Object.Active, isLiked) = (true, like.IsLike);
    }
}
