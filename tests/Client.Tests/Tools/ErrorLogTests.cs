/*
 * Checks that ErrorLog merges an error repeated over several frames into one entry with a count.
 */
using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Client.Tools;
using Vantro.Log;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public sealed class ErrorLogTests : EngineTest
{
    [Fact]
    public void AnErrorInEachFrameIsOneErrorManyTimes()
    {
        using var errors = new ErrorLog();
        Debug.Current = new Logger<OrvexLogGroups>(LoggerOutput.Kestra, (LogLevel)(-1), (OrvexLogGroups)(-1));
        for (var frame = 0; frame < 3; frame++)
        {
            // There is no argument for {1}, so formatting fails; the entry must then hold the raw
            // format text.
            Debug.LogErrorFormat("{0} and {1}", "broken");
            Step();
        }

        // The text after the log's prefix and the count are laid flat, so a second entry would
        // fail the comparison.
        Assert.Equal(["{0} and {1}", "3"], errors.Errors.SelectMany(static error => new[] { error.Log.Split("] ")[1], $"{error.Count}" }));
    }
}
