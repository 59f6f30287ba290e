/*
 * Checks that DataExtractor.Cells writes each value as a quoted CSV cell followed by a comma.
 */
using System;
using Vantro.Utilities.DataExtraction;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public sealed class DataExtractorTests
{
    /// <summary>
    /// Text that starts like a formula gets an apostrophe, but the number -5 doesn't. The double
    /// sum is really 0.30000000000000004 and must come out rounded.
    /// </summary>
    [Theory]
    [InlineData("The \"Lark\", late", "\"The \"\"Lark\"\", late\",")]
    [InlineData("=1+1", "\"'=1+1\",")]
    [InlineData("-5", "\"'-5\",")]
    [InlineData(-5, "\"-5\",")]
    [InlineData(0.1 + 0.2, "\"0.3\",")]
    [InlineData(1.1f, "\"1.1\",")]
    [InlineData(null, "\"\",")]
    public void ACellHoldsWhatItIsGiven(object? value, string cell) => Assert.Equal(cell, DataExtractor.Cells(value));

    [Fact]
    public void ADurationIsWrittenWithItsDays() => Assert.Equal("\"1.02:03:04\",\"00:00:01.5000000\",", DataExtractor.Cells(new TimeSpan(1, 2, 3, 4), TimeSpan.FromSeconds(1.5)));
}
