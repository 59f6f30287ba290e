using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Orvex.Build.Analyzers;

/// <summary>
/// Client and local server have to agree on paths and records, and no reference runs between them. Whichever is compiled looks at both, so an
/// edit on either side finds what it has broken on the other.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class WireAnalyzer() : WrittenCodeAnalyzer(PathRule, RecordRule)
{
    private static readonly string[] s_sides = ["Orvex.Client.Core", "Orvex.Client", "Orvex.LocalServer"];

    private static readonly DiagnosticDescriptor PathRule = new(
        "ORVEX005", "A path without a handler", "{0}", "Wire", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    private static readonly DiagnosticDescriptor RecordRule = new(
        "ORVEX006", "A record without its reader", "{0}", "Wire", DiagnosticSeverity.Warning, isEnabledByDefault: true);

    protected override void Begin(CompilationStartAnalysisContext start)
    {
        if (!s_sides.Contains(start.Compilation.AssemblyName)
            || !start.Options.AnalyzerConfigOptionsProvider.GlobalOptions.TryGetValue("build_property.RepositoryRoot", out string? root))
        {
            return;
        }
        // Beside the rest of the compiler's work.
        var faults = Task.Run(() =>
        {
            var words = Wire.Read(Path.Combine(root, "src"));
            return WireFaults.Paths(words).Select(static fault => Report(PathRule, fault)).Concat(WireFaults.Records(words).Select(static fault => Report(RecordRule, fault))).ToList();
        });
        start.RegisterCompilationEndAction(end => faults.GetAwaiter().GetResult().ForEach(end.ReportDiagnostic));
    }

    private static Diagnostic Report(DiagnosticDescriptor rule, (SpokenWord Where, string What) fault)
    {
        var (where, length) = (fault.Where, fault.Where.Text.Length);
        var place = new LinePositionSpan(new LinePosition(where.Line, where.Column), new LinePosition(where.Line, where.Column + length));
        return Diagnostic.Create(rule, Location.Create(where.File, new TextSpan(where.Start, length), place), fault.What);
    }
}
