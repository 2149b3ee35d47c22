/*
 * Provides a star slot for deck lists and a row that presents a fixed set of stars. For a slot,
 * the list sets the flags and, if needed, its own functions for text and colour; OnSetData then
 * copies everything to the card in one go. The row needs no data from outside and builds its
 * reward slots when it starts.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A star in a list for decks. The list determines the text below her. Changed properties become visible with the next
/// call of <see cref="OnSetData"/>.
/// </summary>
public sealed class CharacterSlot4 : SceneHostDynamicSlot<DeckListItem, CharacterSlot4>
{
    readonly StarCard card = new();
    /// <summary>
    /// Used until SetContextFunc replaces it. The level has at least two digits: level 7 gives
    /// "Lv.07", and an item without a star gives "Lv.00".
    /// </summary>
    Func<DeckListItem, string> context = static item => $"Lv.{item.CharacterData?.GetLevel() ?? 0:D2}";
    Func<DeckListItem, SKColor> contextColor = static _ => Theme.TextColor;

    public bool Checked { get; set; }
    public bool Selected { get; set; }
    public bool Locked { get; set; }
    public bool IsMainCharacter { get; set; }
    public bool IsNewCharacter { get; set; }

    /// <summary>Position of the star in the deck.</summary>
    public StatType Assembled { get; set; }
    public bool Disable { get; set; }

    public static CharacterSlot4? CreateInstance() => GenericTemplate.Instantiate<CharacterSlot4>();

    public void SetContextFunc(Func<DeckListItem, string> text) => context = text;

    public void SetContextColorFunc(Func<DeckListItem, SKColor> color) => contextColor = color;

    public string GetContext(DeckListItem item) => context(item);

    public SKColor GetContextColor(DeckListItem item) => contextColor(item);

    public override void OnSetData(DeckListItem item)
    {
        card.Show(item.CharacterData);
        card.Caption = GetContext(item);
        card.CaptionColor = GetContextColor(item);
        card.State = GetState();
        // Selection, the new mark and dimming are set apart from the state, so they can be
        // combined with any of its values.
        card.IsCurrent = Selected;
        card.IsNew = IsNewCharacter;
        card.Overlay = Disable ? CardOverlay.Dim : CardOverlay.None;
    }

    /// <summary>
    /// The card shows a single state, so the first match wins: a star that is both main and locked
    /// appears as Main. The deck position only matters if none of the three flags is set.
    /// </summary>
    StarState GetState()
    {
        if (Checked)
            return StarState.Selected;
        if (IsMainCharacter)
            return StarState.Main;
        if (Locked)
            return StarState.Locked;
        return Assembled != StatType.None ? StarState.InDeck : StarState.Normal;
    }

    protected override void Build()
    {
        // The trigger sits on the card's object and hands its clicks to the slot's OnClick.
        card.Object.Add<Trigger>().Clicked.Add(OnClick);
        Object.With(card);
    }
}

/// <summary>Shows the four stars that every new player receives.</summary>
public sealed class CharacterDummySlot : Row
{
    /// <summary>
    /// Star IDs in display order, each turned into a character reward in Started.
    /// </summary>
    static readonly int[] stars = [5, 1, 135, 107];

    /// <summary>A text that is only shown in Japanese.</summary>
    public SceneObject? SuccessLabelObject { get; init; }

    protected override void Started()
    {
        base.Started();
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        Gap = Theme.ListGap;
        foreach (int star in stars)
        {
            var slot = new MissionRewardSlot();
            this.With(slot);
            slot.OnPropertyChanged(VL2Util.MakeRewardData(RewardType.RT_CHARACTER, star, 1));
        }
        SuccessLabelObject?.Active = LanguageDefine.LanguageString == "jp";
    }
}
