/*
 * Runs MomentAnalyzer over small sources compiled in memory and compares its messages with the
 * moments that a table lacks. The theory sets one statement into a fixed pair of classes; FaultsOf
 * compiles the result, attaches the analyzer with the given tables and returns its messages. Each
 * case runs with the table and then without it, when nothing may be reported.
 */
using System;
using System.Collections.Immutable;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;
using Orvex.Build.Analyzers;
using Xunit;

namespace Orvex.Client.Tests.Tools;

/// <summary>What the build says when neighbours are to talk in a moment that has no lines.</summary>
public sealed class MomentTests
{
    /// <summary>
    /// The first value is the statement, the others are the words expected to be reported. In the
    /// case with "won" and "beaten" both branches of the condition count, but the table has "won",
    /// so only "beaten" is named.
    /// </summary>
    [Theory]
    [InlineData("talk.Say(\"won\");")]
    [InlineData("talk.Say(\"wonn\");", "wonn")]
    [InlineData("talk?.Say(won ? \"won\" : \"beaten\");", "beaten")]
    [InlineData("talk.Say(link: \"report\", moment: \"lost\");")]
    [InlineData("talk.Say(link: \"report\", moment: \"fled\");", "fled")]
    // The same word means something else there.
    [InlineData("talk.Say(3); talk.Sing(\"fled\");")]
    public async Task AMomentWithoutLinesIsNamed(string call, params string[] unknown)
    {
        // With two dollar signs only doubled braces are filled in, so the single braces of the C#
        // code stay as they are.
        string code = $$"""
            class Talk { public void Say(string moment, string link = "") { } public void Say(int moment) { } public void Sing(string song) { } }
            class Fight { void End(Talk talk, bool won) { {{call}} } }
            """;
        var faults = await FaultsOf(code, new Table("content/talk.xml", """<talk><moment name="won" /><moment name="lost" chance="3" /></talk>"""));
        Assert.Equal(unknown.Select(static word => $"talk.xml has no <moment name=\"{word}\" />: add it there, and its lines to talk.csv"), faults);
        Assert.Empty(await FaultsOf(code));
    }

    private static async Task<string[]> FaultsOf(string code, params AdditionalText[] tables)
    {
        // A library needs no Main, which a program would be faulted for.
        var project = CSharpCompilation.Create("server", [CSharpSyntaxTree.ParseText(code)], [MetadataReference.CreateFromFile(typeof(object).Assembly.Location)], new(OutputKind.DynamicallyLinkedLibrary));
        // Even a warning ends the test here, so a mistyped case can't pass for one without faults.
        Assert.Empty(project.GetDiagnostics());
        var faults = await project.WithAnalyzers([new MomentAnalyzer()], new AnalyzerOptions([.. tables])).GetAnalyzerDiagnosticsAsync();
        return [.. faults.Select(static fault => fault.GetMessage())];
    }

    /// <summary>
    /// Holds the table in memory; the path is only a name, and no such file has to exist.
    /// </summary>
    private sealed class Table(string path, string text) : AdditionalText
    {
        public override string Path => path;

        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }
}
