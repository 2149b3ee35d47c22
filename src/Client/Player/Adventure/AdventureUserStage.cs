using Velmora.Data;

namespace Velmora;

/// <summary>How far the player has come with a place of an adventure, or with the boss of that number.</summary>
public sealed class AdventureUserStage(AdventureStageBase row) : CommonUserStage
{
    public AdventureStageBase Row => row;
    public int SeasonId => row.SeasonId;
    public override bool IsCleared => AdventureRecord is { ClearYN: true };
    public override bool IsAutoplayEnabled => IsCleared && Record is { ClearType: >= PlayRecordRules.FullCombo };
    public override int RequiredTicketCount => 1;
    public int StarCount => AdventureRecord?.StarCount ?? 0;

    public AdventureStageRecord? AdventureRecord => Record as AdventureStageRecord;
}
