namespace Velmora;

/// <summary>The tours of the stars.</summary>
public sealed partial class VLUTourManager
{
    public void ReceiveTourInfo(GetTourInfoResponse reply) { }
    public void ReceiveStartTour(StartTourResponse reply) { }
    public void ReceiveFinishTour(FinishTourResponse reply) { }
}
