namespace Velmora.Data;

/// <summary>The castings, and how their screen shows them.</summary>
public sealed partial class VLMGachaManager() : TableManager("Gacha"),
    IGachaMapper, IGachaUIMapper
{
    public override IEnumerable<GameTable[]> Waves() => [];

    public GachaBase? GetGacha(int id) => null;
    public GachaBase? GetGachaByCost(RewardType type, int costId) => null;
    public IReadOnlyList<GachaBase> GetGachaList() => [];

    public IReadOnlyList<GachaUI> GetGachaList(GachaUIType type, GachaGradeType gradeType) => [];
}
