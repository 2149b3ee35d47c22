using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Tells about one star.</summary>
public sealed partial class StarDetailInfoPopup : DataPopup
{
    readonly StarCard card = new();
    readonly Label name = Title(""), skill = Message("", InnerWidth);

    public enum Mode { None, Normal, Collection, CastingResult, NotMine }

    public static StarDetailInfoPopup CreatePopup(CharacterData star, Mode mode) => CreatePopup(new StarDetailInfoPopupParam { Mode = mode, CharacterId = star.UserCharacter.CharacterId, CharacterData = star });

    public static StarDetailInfoPopup CreatePopup(StarDetailInfoPopupParam param)
    {
        var popup = CreatePopup<StarDetailInfoPopup>();
        popup.Show(param);
        return popup;
    }

    protected override void Build()
    {
        var window = PopupCard("star", name, card, skill);
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
    protected override void OnClose() { }

    void Show(StarDetailInfoPopupParam param)
    {
        var star = param.CharacterData ?? (VL2Util.tableDataManager is { } tables ? StarPreview.Of(param.CharacterId, tables) : null);
        card.Show(star);
        if (star == null) return;
        name.ApplyName(star);
        skill.ApplySkillDesc(star);
    }
}
