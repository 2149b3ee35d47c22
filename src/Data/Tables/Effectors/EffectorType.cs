/*
 * Lists the effects on notes and the text by which tables name each one. EffectorTypeConverter
 * converts between the two, with Max as the value for unknown texts.
 */
using System.ComponentModel;

namespace Velmora.Data;

// csharpier-ignore-start
/// <summary>The effects that change how notes move and look.</summary>
[TypeConverter(typeof(EffectorTypeConverter)), TableTexts(unknownValue: EffectorType.Max)]
public enum EffectorType
{
    /// <summary>
    /// Has the value 0, so a property of this type that was never set reads as SpeedOne and not as
    /// Max.
    /// </summary>
    [Text("SpeedOne")] SpeedOne,
    [Text("SpeedHalf")] SpeedHalf,
    [Text("SpeedOneHalf")] SpeedOneHalf,
    [Text("SpeedTwo")] SpeedTwo,
    [Text("SpeedThree")] SpeedThree,
    [Text("SpeedFour")] SpeedFour,
    [Text("SpeedEight")] SpeedEight,
    [Text("ClipNone")] ClipNone,
    [Text("ClipHide")] ClipHide,
    [Text("ClipShow")] ClipShow,
    [Text("ClipBlink")] ClipBlink,
    [Text("ScaleNone")] ScaleNone,
    [Text("ScaleSmall")] ScaleSmall,
    [Text("ScaleBig")] ScaleBig,
    [Text("ScaleBounce")] ScaleBounce,
    [Text("GearNone")] GearNone,
    [Text("GearLock2")] GearLock2,
    [Text("GearLock4")] GearLock4,
    [Text("GearLock6")] GearLock6,
    [Text("GearChangeA")] GearChangeA,
    [Text("GearChangeB")] GearChangeB,
    [Text("MaterialNormal")] MaterialNormal,
    [Text("MaterialColorLock")] MaterialColorLock,
    /// <summary>
    /// Equals the number of effects above it, 23, as long as it stays last.
    /// </summary>
    Max,
}
// csharpier-ignore-end

public sealed class EffectorTypeConverter : TableTextConverter<EffectorType>;
