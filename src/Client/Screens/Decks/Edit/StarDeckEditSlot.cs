using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>One place of a deck with its star.</summary>
public sealed partial class StarDeckEditSlot : SceneVL2Slot<DeckListItem?, StarDeckEditSlot>
{
    readonly StatType statType;

    /// <summary>What the stage forbids: the leader's mark says so where that is her skill.</summary>
    public HandicapType HandicapType
    {
        get;
        set
        {
            field = value;
            card?.IsLeaderSkillDisabled = value == HandicapType.LEADERSKILL;
        }
    }

    /// <summary>Which place leads the deck.</summary>
    public StatType LeaderType
    {
        get;
        set
        {
            field = value;
            card?.IsLeader = value == statType;
            ring?.Shadows = value == statType ? [Theme.Stars.Leader[0]] : [];
        }
    }

    public StatType GetStatType() => statType;

    public override void OnSetData(DeckListItem? item)
    {
        card?.Show(item);
        face?.Object.Active = item?.CharacterData != null;
        if (face != null)
            figure.At(0, item?.CharacterData == null ? 0 : Theme.FontSizes.Input / 2); // above her value, if she has one
        if (item?.CharacterData is { } star)
            face?.Show(star);
        valueLabel?.Text = item?.CharacterData == null ? "" : $"{item.GetNote(statType):N0}";
    }

    /// <summary>She may be stronger in what she wears now.</summary>
    public void OnChangeCharacterCostume(int invenId) => InvalidateData();
}
