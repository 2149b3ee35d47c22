using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Slot of the player's deck, which shows the star in it.</summary>
public sealed partial class StarDeckEditSlot : SceneVL2Slot<DeckListItem?, StarDeckEditSlot>
{
    readonly StatType statType;

    /// <summary>Restriction of the stage. If it disables leader skills, the leader's badge shows a lock.</summary>
    public HandicapType HandicapType
    {
        get;
        set
        {
            field = value;
            card?.IsLeaderSkillDisabled = value == HandicapType.LEADERSKILL;
        }
    }

    /// <summary>Slot whose star leads the deck. If it is this slot, it is highlighted.</summary>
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
            // Leaves space for the note value below the face.
            figure.At(0, item?.CharacterData == null ? 0 : Theme.FontSizes.Input / 2);
        if (item?.CharacterData is { } star)
            face?.Show(star);
        valueLabel?.Text = item?.CharacterData == null ? "" : $"{item.GetNote(statType):N0}";
    }

    /// <summary>Updates the slot, because the note value of a star depends on her costume.</summary>
    public void OnChangeCharacterCostume(int invenId) => InvalidateData();
}
