using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a reward of any kind on a tile. Each group of kinds has its own part, and layouts may omit any of them.
/// </summary>
public partial class MissionRewardSlot : Component, IAnimationEventTarget
{
    const string StarEffect = nameof(PlayGetStarEffect);

    public RewardCharacterPart? RewardCharacter { get; set; }
    public RewardCharacterPiece? RewardCharacterPiece { get; set; }
    public RewardItem? RewardItem { get; set; }
    public RewardSong? RewardSong { get; set; }
    public RewardClaimed? RewardClaimed { get; set; }

    public void OnPropertyChanged(RewardData reward)
    {
        if (Object.ActiveInHierarchy)
            Object.Get<AnimationPlayer>()?.Play();
        if (reward.RewardType == RewardType.RT_NONE)
        {
            Object.Active = false; // The owner of the slot has to activate it for the next reward.
            return;
        }
        RewardPart? partForType = reward.RewardType switch
        {
            RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL or RewardType.RT_COSTUME => RewardCharacter,
            RewardType.RT_CHARACTER_PIECE => RewardCharacterPiece,
            RewardType.RT_SONG => RewardSong,
            _ => RewardItem,
        };
        foreach (var part in (ReadOnlySpan<RewardPart?>)[RewardCharacter, RewardCharacterPiece, RewardItem, RewardSong])
            part?.Object.Active = part == partForType;
        partForType?.OnPropertyChanged(reward);
        RewardClaimed?.OnPropertyChanged(reward);
    }

    /// <summary>Shows whether the player has already received the reward.</summary>
    public void SetClaimed(bool claim) => RewardClaimed?.SetClaimed(claim);

    public void PlayGetStarEffect() => Debug.Log("PlayGetStarEffect()");

    void IAnimationEventTarget.OnAnimationEventImpl(string text)
    {
        if (text == StarEffect)
            PlayGetStarEffect();
    }
}
