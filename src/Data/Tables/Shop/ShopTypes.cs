using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The kinds of shops.</summary>
[TypeConverter(typeof(ShopTypeConverter)), TableTexts(unknownValue: -1, NullValue = ShopType.MaxShopType, IsReadOnly = true)]
public enum ShopType
{
    [Text("SHOP")] Shop,
    [Text("PACKAGE")] Package,
    MaxShopType,
}

public sealed class ShopTypeConverter : TableTextConverter<ShopType>;

/// <summary>The tabs of the shop.</summary>
[TypeConverter(typeof(ShopTabTypeConverter)), TableTexts(unknownValue: -1, NullValue = ShopTabType.Prism, IsReadOnly = true)]
public enum ShopTabType
{
    [Text("")] None,
    [Text("PRISM")] Prism,
    [Text("STAMINA")] Stamina,
    [Text("GOLD")] Gold,
    [Text("PACKAGE")] Package,
    [Text("ITEM")] Item,
    [Text("STAFF")] Staff,
    [Text("PVP")] Pvp,
    [Text("MUSIC")] Music,
    [Text("COSTUME")] Costume,
    [Text("SPECIAL")] Special,
}

public sealed class ShopTabTypeConverter : TableTextConverter<ShopTabType>;

/// <summary>The period after which the number of purchases starts again at 0.</summary>
[TypeConverter(typeof(LimitTypeConverter)), TableTexts(unknownValue: -1, NullValue = LimitType.MaxLimitType, IsReadOnly = true)]
public enum LimitType
{
    [Text("FREE")] Free,
    [Text("DAY")] Day,
    [Text("DAY_LEFT")] DayLeft,
    [Text("WEEK")] Week,
    [Text("MONTH")] Month,
    [Text("LIFE")] Life,
    MaxLimitType,
}

public sealed class LimitTypeConverter : TableTextConverter<LimitType>;

/// <summary>The currencies in which packages are paid.</summary>
[TypeConverter(typeof(PaymentTypeConverter)), TableTexts(unknownValue: -1, NullValue = PaymentType.MaxPaymentType, IsReadOnly = true)]
public enum PaymentType
{
    [Text("NONE")] None,
    [Text("MONEY")] Money,
    [Text("CASH")] Cash,
    [Text("CHARGED_CASH")] ChargedCash,
    [Text("MILEAGE")] Mileage,
    [Text("PEAK_POINT")] PeakPoint,
    [Text("GOLD")] Gold,
    [Text("FREE")] Free,
    MaxPaymentType,
}

public sealed class PaymentTypeConverter : TableTextConverter<PaymentType>;

/// <summary>The kinds of special offers.</summary>
[TypeConverter(typeof(EventTypeConverter)), TableTexts(unknownValue: -1, NullValue = PackageEventType.MaxEventType, IsReadOnly = true)]
public enum PackageEventType
{
    [Text("")] None,
    [Text("DOUBLE")] Double,
    MaxEventType,
}

public sealed class EventTypeConverter : TableTextConverter<PackageEventType>;

/// <summary>What the buyer of a product gets.</summary>
[TypeConverter(typeof(GoodsTypeConverter)), TableTexts(unknownValue: -1, NullValue = GoodsType.MaxGoodsType, IsReadOnly = true)]
public enum GoodsType
{
    [Text("CASH")] Cash,
    [Text("GOLD")] Gold,
    [Text("MILEAGE")] Mileage,
    [Text("STAMINA")] Stamina,
    [Text("PVP_STAMINA")] PvpStamina,
    [Text("ITEM")] Item,
    [Text("FLAT_RATE")] FlatRate,
    [Text("CHARACTER")] Character,
    [Text("CHARACTER_DETAIL")] CharacterDetail,
    [Text("CHARACTER_PIECE")] CharacterPiece,
    [Text("SONG")] Song,
    [Text("COSTUME")] Costume,
    [Text("ACTION_POINT")] ActionPoint,
    MaxGoodsType,
}

public sealed class GoodsTypeConverter : TableTextConverter<GoodsType>;

/// <summary>Whether a product is delivered by mail or directly.</summary>
[TypeConverter(typeof(GiveTypeConverter)), TableTexts(unknownValue: -1, NullValue = GiveType.MaxGiveType, IsReadOnly = true)]
public enum GiveType
{
    [Text("MAIL")] Mail,
    [Text("INVEN")] Inven,
    MaxGiveType,
}

public sealed class GiveTypeConverter : TableTextConverter<GiveType>;

/// <summary>The inventories that players can enlarge.</summary>
[TypeConverter(typeof(InvenTypeConverter)), TableTexts(unknownValue: -1, NullValue = InvenType.MaxInvenType, IsReadOnly = true)]
public enum InvenType
{
    [Text("CHARACTER")] Character,
    [Text("STAFF")] Staff,
    MaxInvenType,
}
// csharpier-ignore-end

public sealed class InvenTypeConverter : TableTextConverter<InvenType>;
