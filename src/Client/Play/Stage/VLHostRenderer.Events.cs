/*
 * Accepts the score player's pause, resume, note, effector and tempo calls with empty bodies, so
 * none changes the renderer.
 */
using Velmora.Data;

namespace Velmora;

partial class VLHostRenderer
{
    public void Pause(VLScorePlayer scorePlayer) { }
    public void Resume(VLScorePlayer scorePlayer) { }
    public void PlayNotifyEvent(VLScoreEvent note) { }
    public void SetEffectorSet(IReadOnlyList<EffectorSet>? effectorSetList) { }
    public void OnSetTempo(VLScorePlayer scorePlayer, float tempo) { }
}
