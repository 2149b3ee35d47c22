using Velmora.Data;

namespace Velmora;

/// <summary>
/// A stage of an adventure with the player's record for it. Rival and legend stages represent bosses.
/// </summary>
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
