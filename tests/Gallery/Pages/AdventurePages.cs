using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>Little stars on a board: alone, as a boss, two on one place, and on their way out.</summary>
sealed class AdventurePiecePage : Page
{
    readonly SampleWorld world = new();

    protected internal override double Seconds => 3;

    protected override void Build()
    {
        var moves = (Action<AdventurePiece>[])
        [
            static _ => { },
            static piece => piece.UpdateHp(100, 60, 100, null),
            static piece => piece.SetCharPosition(AdventurePiece.CharacterPos.LEFT, ani: false),
            static piece => piece.SetCharPosition(AdventurePiece.CharacterPos.RIGHT, ani: false),
            static piece => piece.PlayHPAnimation(),
            static piece => piece.Hide(showEffect: true, null),
            static piece => piece.RunAway(showEffect: true, null),
        ];
        int[] stars = [1, 146, 1, 146, 135, 135, 220];
        float[] places = [-800, -540, -260, -260, 40, 320, 580];
        for (int i = 0; i < stars.Length; i++)
        {
            var piece = new AdventurePiece(i) { BossStageId = stars[i] == 1 ? 0 : i };
            this.With(piece.At(places[i], -100));
            piece.InitData(StarPreview.Of(stars[i], world.Tables)!, showShadow: true);
            if (piece.BossStageId > 0) piece.UpdateHp(60, 100);
            piece.Show(showEffect: false, null);
            moves[i](piece);
        }
    }

    protected override void Destroyed() => world.Dispose();
}
