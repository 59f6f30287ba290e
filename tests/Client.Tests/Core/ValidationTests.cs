using System.Collections.Generic;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class ValidationTests
{
    [Fact]
    public void AChainGoesOnByItsAnswers()
    {
        using var log = new RecordedLog();
        var ends = new List<string>();
        var affordable = false;
        var chain = new ValidationNode(
            () => true,
            new ValidationNode(() => affordable, () => ends.Add("repair"), () => ends.Add("too expensive")));

        chain.EvaluateAndExecute();
        affordable = true;
        chain.EvaluateAndExecute();
        Assert.Equal(["too expensive", "repair"], ends);

        chain.Dispose();
        chain.Dispose();
        chain.EvaluateAndExecute();
        Assert.Equal(["Cannot evaluate ValidationNode because all handled validation predicates are null"], log.Lines);
    }
}
