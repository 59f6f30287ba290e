using System.Linq;
using System.Net.Http;
using System.Text;
using System.Threading.Tasks;

namespace Orvex.Benchmarks.Goals;

/// <summary>A request may be so large, and nothing in it is what its reader looks for.</summary>
public sealed class OddBodies : Nuisance
{
    static readonly string s_body = "{" + string.Join(',', Enumerable.Range(0, 11_000).Select(static i => $"\"m{i}\":[]")) + "}";

    string _session = "";

    protected override string Name => $"{Connections} send {s_body.Length / 1024} KB that take long to read";

    protected override Task Prepare()
    {
        _session = NewPlayer("Lark");
        return Task.CompletedTask;
    }

    protected override HttpRequestMessage Ask() => Post("/game/001/jobs/complete_job", new StringContent(s_body, Encoding.UTF8, "application/json"), _session);
}
