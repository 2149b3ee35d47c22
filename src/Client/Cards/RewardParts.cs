using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Part of a <see cref="MissionRewardSlot"/> that shows rewards of certain kinds. Layouts may omit any of its widgets.
/// </summary>
public abstract class RewardPart : Component
{
    public Label? Name { get; set; }
    public Label? Count { get; set; }

    public abstract void OnPropertyChanged(RewardData reward);

    protected static void Write(Label? label, string text)
    {
        label?.Object.Active = true;
        label?.Text = text;
    }

    protected void WriteCount(RewardData reward) => Write(Count, $"{reward.RewardValue:N0}");
}

/// <summary>Shows a star, or a costume and the star who wears it. A click shows details.</summary>
public sealed class RewardCharacterPart : RewardPart
{
    /// <summary>Shows details about the star, or about the costume that she wears.</summary>
    public static Action<CharacterData>? ShowDetails { get; set; }

    public CharacterSlot? CharacterSlot { get; set; }

    /// <summary>Background of the count.</summary>
    public SceneObject? CountBadge { get; set; }

    public override void OnPropertyChanged(RewardData reward)
    {
        if (CharacterSlot != null && reward.GetStar() is { } star)
        {
            bool isCostume = reward.RewardType == RewardType.RT_COSTUME;
            CharacterSlot.Object.Active = true;
            CharacterSlot.SetData(star, OnClickAction);
            if (isCostume)
                CharacterSlot.ShowOnlyThumbnail();
            Write(Name, isCostume ? reward.CostumeBase?.UI.Name ?? "" : star.CharacterBase?.Name ?? "");
        }
        WriteCount(reward);
        bool showsCount = reward.RewardValue > 1;
        Count?.Object.Active = showsCount;
        CountBadge?.Active = showsCount;
    }

    static void OnClickAction(CharacterSlot slot, CharacterData? star)
    {
        if (star != null)
            ShowDetails?.Invoke(star);
    }
}

/// <summary>Shows pieces of a star. A click shows details about the star.</summary>
public sealed class RewardCharacterPiece : RewardPart
{
    /// <summary>Shows details about the star.</summary>
    public static Action<NewCharacterBase>? ShowDetails { get; set; }

    public ScoutSlot? ScoutSlot { get; set; }

    public override void OnPropertyChanged(RewardData reward)
    {
        if (ScoutSlot != null && reward.CharacterBase is { } star)
        {
            ScoutSlot.Object.Active = true;
            ScoutSlot.SetData(new() { Data = new CharacterPieceScoutData { CharacterBase = star } });
            ScoutSlot.SetClickAction(OnClickAction);
            Write(Name, star.Name);
        }
        WriteCount(reward);
    }

    static void OnClickAction(ScoutSlot slot, ScoutData entry)
    {
        if (entry.Data is CharacterPieceScoutData piece)
            ShowDetails?.Invoke(piece.CharacterBase);
    }
}

/// <summary>Shows an item, a currency, or a feature of the game that the reward unlocks.</summary>
public sealed class RewardItem : RewardPart
{
    const string UnknownIcon = "icon_warning";

    readonly ItemViewModel viewModel = new();

    public Image? Itemicon { get; set; }

    /// <summary>Kinds of rewards whose count is hidden, because it is always 1.</summary>
    public List<RewardType> hideValueType { get; } = [RewardType.RT_CONTENTS];

    public override void OnPropertyChanged(RewardData reward)
    {
        if (Itemicon != null)
        {
            if (reward.IconPathBase is { } icon)
                viewModel.ApplyItemSprite(Itemicon, icon);
            else
                viewModel.ApplyItemSprite(Itemicon, ResourcesLoader.IconAtlasPath, UnknownIcon);
        }
        Write(Name, reward.ItemBase?.Name ?? GetCurrencyName(reward.AssetBase?.Type));
        WriteCount(reward);
        if (hideValueType.Contains(reward.RewardType))
            Count?.Object.Active = false;
    }

    static string GetCurrencyName(AssetType? currency) =>
        currency switch
        {
            AssetType.Cash => "ACCOUNTSELECT_PRISM".UiLocalize(),
            AssetType.Gold => "ACCOUNTSELECT_GOLD".UiLocalize(),
            AssetType.Stamina => "PROFILE_STAMINA_TITLE".UiLocalize(),
            AssetType.PvpStamina => "PROFILE_PVP_STAMINA_TITLE".UiLocalize(),
            AssetType.GachaAssetNormal => "STARCASTING_BONUS_NORMAL".UiLocalize(),
            AssetType.GachaAssetSuper => "STARCASTING_BONUS_SUPER".UiLocalize(),
            AssetType.PeakPoint => "COMMON_ASSET_HONOR".UiLocalize(),
            AssetType.ActionPoint => "COMMON_ASSET_ACTIONPOINT".UiLocalize(),
            _ => "",
        };
}

/// <summary>
/// Shows a song. A click opens a preview if the layout has enabled <see cref="showMusicPreviewPopupWhenClick"/>.
/// </summary>
public sealed class RewardSong : RewardPart
{
    int targetSongId;

    /// <summary>Opens a preview of the song with the given ID.</summary>
    public static Action<int>? ShowPreview { get; set; }

    public enum SongImageType
    {
        EachTexture,
        DefaultImage,
    }

    public SongImageType ImageType { get; set; }
    public Widget? SongDefaultImage { get; set; }
    public Image? SongTexture { get; set; }
    public Label? SongArtist { get; set; }
    public SceneObject[] HideObjests { get; set; } = [];
    public bool showMusicPreviewPopupWhenClick { get; set; }

    public override void OnPropertyChanged(RewardData reward)
    {
        if (reward.SongBase is not { } song)
            return;
        SongTexture?.Object.Active = false;
        SongDefaultImage?.Object.Active = ImageType == SongImageType.DefaultImage;
        if (ImageType == SongImageType.EachTexture)
            SongTexture.ApplyAlbumJacketTexture(song, () => SongTexture?.Object.Active = true);
        Write(Name, song.Name);
        Write(SongArtist, song.Artist);
        foreach (var hidden in HideObjests)
            hidden.Active = false;
        targetSongId = song.SongId;
    }

    public void OnClick()
    {
        if (showMusicPreviewPopupWhenClick && targetSongId > 0)
            ShowPreview?.Invoke(targetSongId);
    }
}

/// <summary>Marks a reward that the player has already received.</summary>
public sealed class RewardClaimed : RewardPart
{
    public SceneObject? CheckObject { get; set; }
    public Label[] NameLabels { get; set; } = [];
    public Label[] CountLabels { get; set; } = [];
    public VL2LabelColorSet? NameLabelColor { get; set; }
    public VL2LabelColorSet? CountLabelColor { get; set; }

    public override void OnPropertyChanged(RewardData reward) => SetClaimed(reward.GetIsAlreadyClaimed());

    public void SetClaimed(bool claim)
    {
        string colors = claim ? "received" : "enabled";
        CheckObject?.Active = claim;
        foreach (var label in NameLabels)
            NameLabelColor?.ApplyColorSet(label, colors);
        foreach (var label in CountLabels)
            CountLabelColor?.ApplyColorSet(label, colors);
    }
}
