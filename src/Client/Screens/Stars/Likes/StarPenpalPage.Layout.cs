using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StarPenpalPage
{
    const float WallHeight = 586;

    /// <summary>Maximum distance of a letter from the center of the wall. It keeps the letter on the wall.</summary>
    const float MaxLetterX = (PageWidth - SweetPenpalRenderer.BubbleWidth) / 2 - Theme.ListGap;
    const float InputWidth = 820;
    const float FooterHeight = 96;
    const float SubmitWidth = 170;

    /// <summary>Maximum number of characters in a letter.</summary>
    const int MaxCommentLength = 100;

    static readonly Gradient paper = new(
        160,
        (0, Theme.Rgb(0xfff0f7)),
        (0.5f, Theme.Rgb(0xf3edff)),
        (1, Theme.Rgb(0xe3f4ff))
    );

    /// <summary>Positions of the figures on the wall. Their letters open towards its center.</summary>
    readonly List<Vector2> positions =
    [
        new(-490, 110),
        new(-300, 164),
        new(-96, 96),
        new(110, 150),
        new(312, 100),
        new(484, 146),
        new(-430, -150),
        new(-216, -92),
        new(-8, -164),
        new(152, -108),
        new(345, -96),
        new(492, -180),
    ];

    readonly Label title = Text("", Theme.FontSizes.Input, Theme.SecondaryTextColor);
    readonly Shape wall = new(PageWidth, WallHeight, paper, Theme.Cards.Radius);
    readonly SweetPenpalRenderer myPenpal = new();
    readonly InputField input = new(InputWidth, "", MaxCommentLength);
    readonly Icon checkMark = new("check", Theme.Controls.InputIconSize + 8, Theme.SuccessColor);
    readonly VL2ButtonDirection submitButton = Button(
        "STAR_LETTER_SEND".UiLocalize(),
        ButtonStyles.Primary,
        SubmitWidth,
        Theme.Controls.InputHeight
    );

    public StarPenpalPage()
    {
        float footerY = (FooterHeight - PageHeight) / 2;
        this.With(
            wall.With(
                    title.AnchoredInParent(left: 28, top: 20),
                    RoundButton("retry", ButtonStyles.Subtle).OnClick(UpdateComment).AnchoredInParent(right: 12, top: 8)
                )
                .At(0, (PageHeight - WallHeight) / 2),
            myPenpal.At(-PageWidth / 2 + 120, footerY + 12),
            new Row { Height = FooterHeight, Gap = Theme.Buttons.IconGap }
                .With(checkMark, input, submitButton)
                .AnchoredInParent(right: 0, bottom: 0)
        );
        myPenpal.Object.Scale = new(0.9f);
        myPenpal.ClickAction = OnClickPenpal;
        input.Input.Changed += () => submitButton.SetEnabled(CanSubmitComment);
        input.Input.FocusChanged += () => submitButton.SetEnabled(CanSubmitComment);
        input.Input.Submitted += OnSubmit;
        submitButton.Clicked.Add(OnSubmit);
    }
}
