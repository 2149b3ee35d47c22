using Orrik.Foundation;

namespace Velmora.Tests;

public class ServiceInfoTests
{
    [Fact]
    public void AB_test_values_have_defaults()
    {
        var info = ServiceInfo.Instance;
        ServiceInfo.ReplaceEntries(info.ABTestInfoDic, [("A", "12"), ("B", "x"), ("A", "13")]);
        Assert.Equal(
            (13, 5, "x"),
            (info.GetABTestInfoValue("A", 5), info.GetABTestInfoValue("C", 5), info.GetABTestInfoValue("B", ""))
        );
        Assert.Contains("B", Assert.Throws<FormatException>(() => info.GetABTestInfoValue("B", 5)).Message);
        Assert.Null(info.GetABTestUserDataValue("none"));
    }
}
