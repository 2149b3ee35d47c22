using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ChatPopup
{
    const float Width = 1000;
    const float Height = 984;
    const float Margin = 28;
    const float HeaderHeight = 108;
    const float FooterHeight = 172;
    const float ModeSwitchWidth = 168;
    const float SendButtonWidth = 112;
    const float InputHeight = 100;
    const float InputTextSize = 29;
    const float Gap = 18;
    const float InputWidth = Width - 2 * Margin - ModeSwitchWidth - SendButtonWidth - 2 * Gap;
    const float TargetHeight = 44;
    const float StarWidth = 520;

    /// <summary>
    /// The two stars beside the chat: character ID, distances from the right and the upper edge of the screen, and the
    /// icon in the speech bubble.
    /// </summary>
    static readonly (int Star, float Right, float Top, string Icon, SKColor Color)[] stars =
    [
        (146, 344, 210, "heart", Theme.Pink),
        (3, -10, 190, "session", Theme.Elements.Session),
    ];

    readonly ChatLog chatTextList = new(Width - 2 * Margin);
    readonly ChatNoticeTextArea chatNoticeArea = new(Width - 2 * Margin);
    readonly Label channelIdLabel = Text("", Theme.FontSizes.Tab);
    readonly Label whisperTargetUserNameLabel = new()
    {
        Size = Theme.FontSizes.Chip,
        Color = SKColors.White,
        MaxWidth = 300,
    };
    readonly ChatModeSwitch modes;
    readonly InputField chatMessageInput = CreateInput("CHAT_INPUT", borderColor: null);
    readonly InputField whisperChatMessageInput = CreateInput("CHAT_WHISPER_INPUT", Theme.Pink);
    readonly VL2ButtonDirection sendButton = new VL2ButtonDirection(
        "",
        ButtonStyles.Primary,
        SendButtonWidth,
        InputHeight,
        "send",
        50
    ).WithSound(eSoundList.SFX_Com_Btn);
    readonly Row whisperTarget = Row(8);

    public ChatPopup() => modes = new(ModeSwitchWidth, SetChatMode);

    protected override void Build()
    {
        chatTextList.LinkTouched += OnTouchLink;
        chatMessageInput.Input.Submitted += OnChatSubmit;
        whisperChatMessageInput.Input.Submitted += OnChatSubmit;
        whisperTarget
            .Sized(0, TargetHeight)
            .Padded(20, 0, 14, 0)
            .WithBackground(new(0, 0, Theme.PrimaryGradient, Shape.Round))
            .With(whisperTargetUserNameLabel, new Icon("down", 20))
            .OnClick(OnClickFriendListOpenButton);
        var channel = Row(10, channelIdLabel, new Icon("down", 26, Theme.TextColor))
            .Sized(0, Theme.BadgeStyles.PillSize.Height)
            .Padded(22, 0, 18, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Shape.Round))
            .OnClick(OnChannelSelectPopupOpenButtonClick);

        var card = new Shape(Width, Height, SKColors.White, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        };
        card.With(
            Title("CHAT_TITLE".UiLocalize()).AnchoredInParent(left: 40, top: Margin),
            channel.AnchoredInParent(right: Theme.Popups.CloseMargin + Theme.Popups.CloseButtonSize + 16, top: 26),
            chatNoticeArea.AnchoredInParent(left: Margin, top: HeaderHeight),
            chatTextList,
            new Shape(Width, FooterHeight, Theme.Missions.SheetColor, Theme.Popups.SheetRadius)
            {
                RoundedCorners = Corners.Bottom,
            }
                .AnchoredInParent(bottom: 0)
                .With(
                    modes.AnchoredInParent(left: Margin),
                    new Widget()
                        .Sized(InputWidth, InputHeight)
                        .With(
                            chatMessageInput,
                            whisperChatMessageInput,
                            whisperTarget.AnchoredInParent(left: 30, top: -TargetHeight / 2)
                        )
                        .AnchoredInParent(left: Margin + ModeSwitchWidth + Gap),
                    sendButton.OnClick(OnChatSubmit).AnchoredInParent(right: Margin)
                )
        );
        CloseButton(card).OnClick(Close);
        chatNoticeArea.Resized += UpdateListLayout;
        UpdateListLayout();

        bool isOverPlay = SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_INGAME;
        SetSlidingContent(card.Anchored(left: Theme.Margin, screenTop: Theme.Margin), Pivot.Left, dark: !isOverPlay);
        if (!isOverPlay)
            AddStars(Object.Get<AnimationPlayer>()!);
    }

    /// <summary>Fits the list into the space below the notices.</summary>
    void UpdateListLayout()
    {
        float top = HeaderHeight + chatNoticeArea.Height + 14;
        float height = Height - top - FooterHeight - 14;
        chatTextList.Height = height;
        chatTextList.At(0, Height / 2 - top - height / 2);
    }

    /// <summary>Adds the two stars. They slide in and out together with the chat, on the opposite side.</summary>
    void AddStars(AnimationPlayer animations)
    {
        foreach (var (star, right, top, icon, color) in stars)
        {
            var figure = new Image
            {
                Width = StarWidth,
                Height = StarWidth * StarPortrait.HeightToWidth,
                Halo = new(14, 26, Theme.Night.WithAlpha(0x80)),
            };
            VL2Util.SetCharacterFullImage(figure, star, costume: null);
            var guest = new Widget()
                .Sized(StarWidth, figure.Height)
                .With(figure, new SpeechBubble(icon, color).At(-20, figure.Height / 2 + 40));
            Object.With(guest.Anchored(right: right, bottom: Screen.Height - top - figure.Height));
            animations.Find(OpenClip)!.Slide(guest, new(StarWidth * 2, 0), default);
            animations.Find(CloseClip)!.Slide(guest, default, new(StarWidth * 2, 0), Ease.InCubic);
        }
    }

    static InputField CreateInput(string hintKey, SKColor? borderColor)
    {
        var field = new InputField(InputWidth, hintKey.UiLocalize(), VLUChatManager.MaxMessageLength)
        {
            BorderColor = borderColor,
        }.Large();
        field.Height = InputHeight;
        field.Input.Label.Size = InputTextSize;
        field.Input.Filter = static (_, _, letter) => VL2Util.IsCharPermittedForChat(letter) ? letter : '\0';
        return field;
    }
}
