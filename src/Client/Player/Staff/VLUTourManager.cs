using Velmora.Data;

namespace Velmora;

/// <summary>The tours of the stars.</summary>
public sealed partial class VLUTourManager : IUserTourMapper, ILocalPushReserveDataMapper
{
    public void Initialize(ITourMapper tourMapper) { }

    public void ReserveLocalPush() { }
    public void CancelLocalPush() { }
    public void ReceiveTourInfo(GetTourInfoResponse reply) { }
    public void ReceiveStartTour(StartTourResponse reply) { }
    public void ReceiveFinishTour(FinishTourResponse reply) { }
}
