using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>One place of a deck with its star: a large card on the deck's own screen, a face with her value in a list of decks.</summary>
public sealed partial class StarDeckEditSlot : SceneVL2Slot<DeckListItem?, StarDeckEditSlot>
{
    readonly StatType statType;

    /// <summary>What the stage forbids: the leader's mark says so where that is her skill.</summary>
    public HandicapType HandicapType { get; set; }

    /// <summary>Which place leads the deck.</summary>
    public StatType LeaderType
    {
        get;
        set
        {
            field = value;
            card?.IsLeader = value == statType;
        }
    }

    public StatType GetStatType() => statType;

    public override void OnSetData(DeckListItem? item)
    {
        card?.Show(item?.CharacterData, HighestNote);
        face?.Object.Active = item?.CharacterData != null;
        if (item?.CharacterData is { } star) face?.Show(star);
        value?.Text = item == null ? "" : $"{item.GetNote(statType):N0}";
    }
}
