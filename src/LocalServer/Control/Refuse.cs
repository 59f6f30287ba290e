using System;
using System.Globalization;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Control;

internal sealed class Refuse(Faults faults) : FaultCommand(faults)
{
    public override string Usage => "refuse PATH CODE CATEGORY - an error of the server family that the path belongs to";

    protected override Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words)
    {
        var (code, category) = (int.Parse(words[0], CultureInfo.InvariantCulture), words[1]);
        return _ => throw new Refusal(code, category, "Refused on demand.");
    }
}
