namespace Velmora;

/// <summary>The lucky box.</summary>
public sealed partial class VLURouletteManager
{
    public void ReceiveRouletteList(GetRouletteListResponse reply) { }
    public void ReceiveRouletteFreeStatus(GetRouletteFreeStatusResponse reply) { }
    public RewardData? ReceivePerformRoulette(PerformRouletteResponse reply) => null;
}
