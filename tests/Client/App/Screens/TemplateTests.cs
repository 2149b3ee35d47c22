using Orrik.Host;

namespace Velmora.Tests;

public class TemplateTests
{
    [TemplatePath("/A"), TemplatePath("/A2", variant: 2)]
    class Named : Component;

    sealed class Derived : Named;

    [RandomTemplatePath("/One")]
    sealed class Single : Component;

    [RandomTemplatePath("/First", "/Last")]
    sealed class Pair : Component;

    [Theory]
    [InlineData(typeof(Named), 0, "/A")]
    [InlineData(typeof(Named), 2, "/A2")]
    [InlineData(typeof(Named), 1, null)]
    [InlineData(typeof(Derived), 0, null)]
    [InlineData(typeof(Single), 0, "/One")]
    [InlineData(typeof(Pair), 0, "/First")]
    public void Template_paths_are_not_inherited_from_the_base_class(Type type, int index, string? expected) =>
        Assert.Equal(
            expected,
            index == 0
                ? GenericTemplate.GetTemplatePathAttribute(type)
                : GenericTemplate.GetTemplatePathInMulti(type, index)
        );
}
