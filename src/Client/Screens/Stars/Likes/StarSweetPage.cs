using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Page that shows how many players like a star, and on which the player can like her.</summary>
public sealed class StarSweetPage : StarSweetPopupPageBase
{
    const float LightWidth = 560;
    const float FigureWidth = 480;
    const float FigureHeight = PageHeight - 20;
    const float HeartSize = 330;
    const float SideWidth = 560;
    const float ButtonWidth = 380;

    readonly Shape light = new(LightWidth, PageHeight, Theme.Elements.None, Theme.Cards.Radius);
    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        SourceRect = SKRect.Create(1, FigureHeight / (FigureWidth * StarPortrait.HeightToWidth)),
    };
    readonly Label name = Title("");
    readonly Label count = new() { Size = Theme.FontSizes.Title * 1.3f, Color = SKColors.White };
    readonly Label percent = Text("", Theme.FontSizes.Title * 0.8f);
    readonly StarElementComponent element = new();
    readonly Icon heart = new("heart", HeartSize, Theme.Pink);
    readonly Bar gauge = ProgressBar(SideWidth - 110, 0);
    readonly ScaleTween heartbeat;

    /// <summary>
    /// Likes the star, or takes the like back. This is a single button, because an accidental double click could press
    /// both of two buttons in the same position.
    /// </summary>
    readonly VL2ButtonDirection likeButton = Button("", ButtonStyles.Primary, ButtonWidth, Theme.Buttons.MainHeight);
    bool isLiked;

    public StarSweetPage()
    {
        heartbeat = heart.Object.Add<ScaleTween>();
        this.With(
            light.WithGlow().With(figure.At(0, -10)).At((LightWidth - PageWidth) / 2, 0),
            Column(
                    30,
                    Row(Theme.Gap, name, element),
                    heart.With(count.At(0, 14)),
                    Column(10, SmallText("STAR_LIKES_SHARE".UiLocalize()), Row(Theme.Buttons.IconGap, gauge, percent)),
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
        light.Fill = star.GetElement().GetColor();
        CharacterDataExtension.ApplyFullImage(figure, star);
        count.Text = "";
        percent.Text = "??%";
        gauge.Value = 0;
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
            .SendWithReply(
                this,
                isAccepted =>
                {
                    ApplySweetCount();
                    if (isAccepted && likes)
                        heartbeat.Play(new(1.25f), new(1), 0.4, curve: Ease.OutBack);
                }
            );
    }

    /// <summary>Shows the stored number of likes. Also called if the server has not sent the current one.</summary>
    void ApplySweetCount()
    {
        if (!IsAlive)
            return;
        var like = initData.Player.CharacterManager.GetCharacterLikeInfo(initData.CharacterId);
        count.Text = $"{like.LikeCount:N0}";
        percent.Text = $"{like.LikePercent}%";
        gauge.Value = like.LikePercent * 0.01f;
        likeButton.Style = like.IsLike ? ButtonStyles.Plain : ButtonStyles.Primary;
        likeButton.Text = (like.IsLike ? "STAR_UNLIKE" : "STAR_LIKE").UiLocalize();
        likeButton.IconName = like.IsLike ? "" : "heart";
        likeButton.Object.Active = true;
        isLiked = like.IsLike;
    }
}
