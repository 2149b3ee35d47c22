namespace Velmora;

/// <summary>The mail count, and the notices with their texts.</summary>
public sealed partial class VLUMailManager
{
    public void SetEstimatedMailCount(int count) { }
    public void SetTextNoticeList(GetTextNoticeListResponse reply) { }
    public void SetTextNoticeDetail(GetTextNoticeDetailResponse reply) { }
    public void RequestGetMailRewardAll(int shown, Action<string>? reply) { }
}
