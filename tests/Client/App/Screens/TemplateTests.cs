/*
 * Checks which template path is looked up for a component class, by its plain attribute, by a
 * numbered variant or from a list of random candidates. Variant 0 takes the general lookup, any
 * other number the one for variants, and null means that no path was found.
 */
using Orrik.Host;

namespace Velmora.Tests;

public class TemplateTests
{
    [TemplatePath("/A"), TemplatePath("/A2", variant: 2)]
    class Named : Component;

    /// <summary>
    /// Has no attribute of its own, and the one on its base class does not count.
    /// </summary>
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
    [InlineData(typeof(Pair), 0, "/First")] // The path at the end of the list is never selected.
    public void The_template_path_is_the_one_that_the_class_itself_names(Type type, int variant, string? expected) =>
        Assert.Equal(
            expected,
            variant == 0
                ? GenericTemplate.GetTemplatePathAttribute(type)
                : GenericTemplate.GetTemplatePathInMulti(type, variant)
        );
}
