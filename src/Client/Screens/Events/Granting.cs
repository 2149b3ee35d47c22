using Orrik.Host;

namespace Velmora;

/// <summary>Requests to which the server may say no.</summary>
static class Granting
{
    /// <summary>Sends it, and answers what the server grants: null for a no, and when no answer can be had. Whoever is gone by then hears nothing.</summary>
    public static void Ask<T>(this WebRequest2 request, Component asking, WebProtocol command, Action<T?> answered) where T : StatusResponse
    {
        request.LoadingRequest(reply => Answer(WebResponseProcessor.FindResult<T>(command, reply)), () => Answer(null));

        void Answer(T? result)
        {
            if (asking.Alive) answered(result is { Status: true } ? result : null);
        }
    }

    /// <summary>Shows gifts that are in the mailbox now, one after another.</summary>
    public static void ShowGifts(this PopupTrack track, IEnumerable<RewardData> gifts)
    {
        foreach (var gift in gifts.Where(static gift => gift.RewardType != Data.RewardType.RT_NONE)) track.Show(NewCommonRewardPopup.Create(gift, NewCommonRewardPopup.PopupTextType.ToInbox));
    }
}
