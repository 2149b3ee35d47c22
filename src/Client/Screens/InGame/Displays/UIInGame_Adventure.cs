/*
 * Puts three star markers on the gauge of the base class and decides when each counts as reached:
 * as soon as the score is at least its goal score. The base class clears the stars at
 * initialization, then sets IsReached from SetScore and calls OnReached, which plays a sound.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the score of an adventure on a gauge with three stars.</summary>
public sealed class UIInGame_Adventure()
    : UIInGame_GaugedScore(gaugeWidth: 530, Enumerable.Range(0, 3).Select(static _ => new StarGoal()))
{
    protected override bool HasReached(int goal, int goalScore) => m_Score >= goalScore;

    protected override void OnReached(int goal) => VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade);

    sealed class StarGoal : ScoreGoal
    {
        static readonly Stroke rim = new(2.4f, Theme.Rgb(0x1c1240));
        static readonly SKColor unreachedColor = Theme.Rgb(0x7d749c);

        readonly Icon star = new("star", 46, unreachedColor) { Stroke = rim };
        readonly AnimationPlayer clips;

        public StarGoal()
        {
            this.With(star);
            clips = Object.Add<AnimationPlayer>();
            clips.Add(new Clip("Pop", 0.45).Scale(star, 2, 1, Ease.OutBack));
        }

        public override bool IsReached
        {
            set
            {
                // SetScore sets all lower goals again when a higher one is reached, so only a star
                // that isn't gold yet may pop. The color must be compared before it is changed
                // below.
                if (value && star.Color != Theme.Gold)
                    clips.Play();
                star.Color = value ? Theme.Gold : unreachedColor;
            }
        }
    }
}
