using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Shows the score of an adventure on a gauge with three stars.</summary>
public sealed class UIInGame_Adventure()
    : UIInGame_GaugedScore(gaugeWidth: 530, Enumerable.Range(0, 3).Select(static _ => new StarGoal()))
{
    protected override bool HasReached(int goal, int goalPoints) => m_Score >= goalPoints;

    protected override void OnReached(int goal) => VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade);

    sealed class StarGoal : ScoreGoal
    {
        static readonly Stroke rim = new(2.4f, Theme.Rgb(0x1c1240));

        readonly Icon star = new("star", 46, off) { Stroke = rim };
        readonly AnimationPlayer clips;

        static readonly SKColor off = Theme.Rgb(0x7d749c);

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
                if (value && star.Color != Theme.Gold)
                    clips.Play();
                star.Color = value ? Theme.Gold : off;
            }
        }
    }
}
