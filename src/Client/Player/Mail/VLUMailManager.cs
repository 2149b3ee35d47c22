using Velmora.Data;

namespace Velmora;

/// <summary>The mail count, and the notices with their texts.</summary>
public sealed partial class VLUMailManager(IUserStatusMapper userStatusMapper, IUserCharacterMapper userCharacterMapper, IUserMenuContentsMapper userMenuContentsMapper) : IUserMailMapper
{
    readonly IUserStatusMapper userStatusMapper = userStatusMapper;
    readonly IUserCharacterMapper userCharacterMapper = userCharacterMapper;
    readonly IUserMenuContentsMapper userMenuContentsMapper = userMenuContentsMapper;

    public void Initialize(
        IItemMapper itemMapper, ICharacterMapper characterMapper, ICharacterDetailMapper characterDetailMapper, IIconPathMapper iconPathMapper,
        IAssetMapper assetMapper, ISongMapper songMapper, IMailTitleStringMapper mailTitleStringMapper, ICostumeMapper costumeMapper) { }

    public void SetEstimatedMailCount(int count) { }
    public void SetTextNoticeList(GetTextNoticeListResponse reply) { }
    public void SetTextNoticeDetail(GetTextNoticeDetailResponse reply) { }
    public void RequestGetMailRewardAll(int shown, Action<string>? reply) { }
}
