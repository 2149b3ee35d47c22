using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class ChatPopup
{
    const float Width = 1000;
    const float Height = 984;
    const float Side = 28;
    const float HeadHeight = 108;
    const float FootHeight = 172;
    const float ModeWidth = 168;
    const float SendWidth = 112;
    const float InputHeight = 100;
    const float InputText = 29;
    const float Gap = 18;
    const float InputWidth = Width - 2 * Side - ModeWidth - SendWidth - 2 * Gap;
    const float TargetHeight = 44;
    const float GuestWidth = 520;
    const int LongestMessage = 40;

    /// <summary>
    /// Two who listen: who, where she stands from the right edge, how far her head is below the upper one, and what is
    /// in her bubble.
    /// </summary>
    static readonly (int Star, float Right, float Top, string Icon, SKColor Color)[] company =
    [
        (146, 344, 210, "heart", Theme.Pink),
        (3, -10, 190, "session", Theme.Elements.Session),
    ];

    readonly ChatLog chatTextList = new(Width - 2 * Side);
    readonly ChatNoticeTextArea chatNoticeArea = new(Width - 2 * Side);
    readonly Label channelIdLabel = Text("", Theme.Text.Tab);
    readonly Label whisperTargetUserNameLabel = new()
    {
        Size = Theme.Text.Chip,
        Color = SKColors.White,
        MaxWidth = 300,
    };
    readonly ChatModes modes;
    readonly InputField chatMessageInput = Field("CHAT_INPUT", null);
    readonly InputField whisperChatMessageInput = Field("CHAT_WHISPER_INPUT", Theme.Pink);
    readonly VL2ButtonDirection sendButton = new VL2ButtonDirection(
        "",
        Look.Go,
        SendWidth,
        InputHeight,
        "send",
        50
    ).Sounding(eSoundList.SFX_Com_Btn);
    readonly Row whisperTarget = Row(8);

    public ChatPopup() => modes = new(ModeWidth, SetChatMode);

    protected override void Build()
    {
        chatTextList.Touched += OnTouchLink;
        foreach (var input in (ReadOnlySpan<InputField>)[chatMessageInput, whisperChatMessageInput])
            input.Input.Submitted += OnChatSubmit;
        whisperTarget
            .Sized(0, TargetHeight)
            .Padded(20, 0, 14, 0)
            .On(new(0, 0, Theme.Go, Shape.Round))
            .With(whisperTargetUserNameLabel, new Icon("down", 20))
            .Then(OnClickFriendListOpenButton);
        var channel = Row(10, channelIdLabel, new Icon("down", 26, Theme.Ink))
            .Sized(0, Theme.Marks.PillSize.Height)
            .Padded(22, 0, 18, 0)
            .On(new(0, 0, Theme.Box, Shape.Round))
            .Then(OnChannelSelectPopupOpenButtonClick);

        var card = new Shape(Width, Height, SKColors.White, Theme.Popups.SheetRadius)
        {
            Shadows = [Theme.Popups.SheetShadow],
        };
        card.With(
            Title("CHAT_TITLE".UiLocalize()).Inside(left: 40, top: (int)Side),
            channel.Inside(right: Theme.Popups.CloseMargin + Theme.Popups.Close + 16, top: 26),
            chatNoticeArea.Inside(left: Side, top: HeadHeight),
            chatTextList,
            new Shape(Width, FootHeight, Theme.Missions.Sheet, Theme.Popups.SheetRadius) { Rounded = Corners.Bottom }
                .Inside(bottom: 0)
                .With(
                    modes.Inside(left: Side),
                    new Widget()
                        .Sized(InputWidth, InputHeight)
                        .With(
                            chatMessageInput,
                            whisperChatMessageInput,
                            whisperTarget.Inside(left: 30, top: -TargetHeight / 2)
                        )
                        .Inside(left: Side + ModeWidth + Gap),
                    sendButton.Then(OnChatSubmit).Inside(right: Side)
                )
        );
        CloseButton(card).Then(Close);
        chatNoticeArea.Resized += PlaceList;
        PlaceList();

        bool isOverPlay = SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_INGAME;
        SlideIn(card.Hung(Theme.Margin, level: Theme.Margin), Pivot.Left, dark: !isOverPlay);
        if (!isOverPlay)
            Invite(Object.Get<ClipPlayer>()!);
    }

    /// <summary>The lines have what the notices leave.</summary>
    void PlaceList()
    {
        float top = HeadHeight + chatNoticeArea.Height + 14;
        float height = Height - top - FootHeight - 14;
        chatTextList.Height = height;
        chatTextList.At(0, Height / 2 - top - height / 2);
    }

    /// <summary>They come and go with the card, from the other side.</summary>
    void Invite(ClipPlayer clips)
    {
        foreach (var (star, right, top, icon, color) in company)
        {
            var figure = new Image
            {
                Width = GuestWidth,
                Height = GuestWidth * FigurePlate.Tallness,
                Halo = new(14, 26, Theme.Night.WithAlpha(0x80)),
            };
            VL2Util.SetCharacterFullImage(figure, star, costume: null);
            var guest = new Widget()
                .Sized(GuestWidth, figure.Height)
                .With(figure, new TalkBubble(icon, color).At(-20, figure.Height / 2 + 40));
            Object.With(guest.Hung(right: right, bottom: Screen.Height - top - figure.Height));
            clips.Find(OpenClip)!.Slide(guest, new(GuestWidth * 2, 0), default);
            clips.Find(CloseClip)!.Slide(guest, default, new(GuestWidth * 2, 0), Ease.InCubic);
        }
    }

    static InputField Field(string hint, SKColor? ring)
    {
        var field = new InputField(InputWidth, hint.UiLocalize(), LongestMessage) { RingColor = ring }.Large();
        (field.Height, field.Input.Label.Size) = (InputHeight, InputText);
        return field;
    }
}
