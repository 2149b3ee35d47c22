using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using static Velmora.Layout;
using static Velmora.StageClearSceneConfig;

namespace Velmora;

/// <summary>What a place of an adventure earned: up to three stars, and gifts.</summary>
public sealed partial class AdventureResultPage : StageClearScenePageBase, IAnimationEventTarget
{
    const int MostStars = 3, MostGifts = 6;
    const float StarSize = 230, ScoreSeconds = 1;
    const string End = "AdventureResultEnd";

    readonly Shape[] stars = [.. Enumerable.Range(0, MostStars).Select(static _ => Star(Theme.Stars.Gold))];
    readonly MissionRewardSlot[] gifts = [.. Enumerable.Range(0, MostGifts).Select(static _ => new MissionRewardSlot())];
    readonly VL2NumberScrollDirection score = new Label { Size = 104, Color = Theme.Ink }.Counting("{0:N0}");
    ClipPlayer clips = null!;
    VL2ButtonDirection wayButton = null!;
    PageInitData data = null!;

    public override StageClearPageType CurrentPage => StageClearPageType.AdventureResultPage;

    public override void Initialize(InitDataBase initData)
    {
        data = (PageInitData)initData;
        score.SetValue(0);
        score.PlayTime = ScoreSeconds;
        var show = new Clip("Stars", 2.6, Repeat.Hold).At(0.3, () => score.Play(data.Play.TotalScore));
        for (int i = 0; i < MostStars; i++)
        {
            double second = 1 + 0.35 * i;
            stars[i].Object.Active = false;
            if (i < (int)data.Play.Class) show.Show(stars[i], second).Scale(stars[i], 2.4f, 1, Ease.OutBounce, (second, second + 0.4)).At(second, static () => VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade));
        }
        clips.Add(show.AtEnd(End));
        var rewards = data.Parent.MakeRewardDataList();
        for (int i = 0; i < MostGifts; i++)
        {
            gifts[i].Object.Active = i < rewards.Count;
            if (i < rewards.Count) gifts[i].OnPropertyChanged(rewards[i]);
        }
    }

    public void OnAnimationEventImpl(string text)
    {
        if (text != End) return;
        EndShow();
        score.SetValue(data.Play.TotalScore);
        data.Parent.ShowAutoPlayOpenedPopup();
        wayButton.Object.Active = true;
    }

    protected override void Begin()
    {
        IsCanSkip = true;
        clips.Play();
    }

    protected override void Build()
    {
        this.Field();
        wayButton = ResultLook.Way("STAGECLEAR_OK", () => data.Parent.OnClickOKButton());
        var row = Row(26);
        foreach (var star in stars) row.With(Star(Theme.Marks.Track).With(star));
        Object.With(ResultLook.PageCard(row.At(0, 220), Small("STAGECLEAR_SCORE".UiLocalize()).At(0, 50), score.At(0, -24), Row(16, gifts).At(0, -250)), wayButton);
        clips = Object.Add<ClipPlayer>();
        clips.Needs(End);
    }

    static Shape Star(Gradient color) => new(StarSize, StarSize, color) { Path = Icons.Find("star"), PathBox = SKRect.Create(Icons.Size, Icons.Size) };
}
