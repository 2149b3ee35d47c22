using Velmora.Data;

namespace Velmora;

/// <summary>Opens the popups with details about the rewards that the player clicks.</summary>
static class RewardDetails
{
    public static void Connect()
    {
        RewardCharacterPart.ShowDetails = ShowStarOrCostume;
        RewardCharacterPiece.ShowDetails = ShowStar;
        RewardSong.ShowPreview = ShowSong;
    }

    static void ShowStarOrCostume(CharacterData star)
    {
        if (star.CostumeBase is { IsForAll: false })
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
            DataPopup
                .CreatePopup<CostumeShopDetailPopup>(
                    new CostumeShopDetailPopupParam
                    {
                        OnlyInfo = true,
                        CanPutOn = false,
                        TargetCharacterData = star,
                    }
                )
                .Open();
        }
        else
            StarDetailInfoPopup.CreatePopup(star, StarDetailInfoPopup.Mode.Normal).Open();
    }

    static void ShowStar(NewCharacterBase star) =>
        StarDetailInfoPopup
            .CreatePopup(new StarDetailInfoPopupParam { Mode = StarDetailInfoPopup.Mode.None, CharacterId = star.Id })
            .Open();

    static void ShowSong(int songId)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        DataPopup.CreatePopup<MusicPreviewPopup>(new MusicPreviewPopupParam { SongId = songId }).Open();
    }
}
