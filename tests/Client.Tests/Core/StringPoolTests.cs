using System;
using Xunit;

namespace Vantro.Client.Tests.Core;

public sealed class StringPoolTests
{
    [Fact]
    public void ATextMayFormatItsOwnParts()
    {
        Assert.Equal("a <1-2> b", Localization.StringExtensions.Format("a {0} b", new Pair()));
        Assert.Throws<FormatException>(() => Localization.StringExtensions.Format("{1}", "a"));
        Assert.Equal("short", Localization.StringExtensions.Format("{0}", "short"));
    }

    sealed class Pair
    {
        public override string ToString() => Localization.StringExtensions.Format("<{0}-{1}>", 1, 2);
    }
}
