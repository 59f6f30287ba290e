/*
 * Builds one assembly that holds the breaks of the chosen files, so that a break is chosen at run
 * time and not by compiling again. Write asks the project's own build for the compiler's
 * arguments, sets up the same compilation, runs the source generators and then swaps in files
 * rewritten by Breaker. It repeats this with the breaks that caused errors left out, until a pass
 * finds no new ones, and then writes the assembly.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.Json.Nodes;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Orvex.Breaks;

/// <summary>Compiles a project once, with every break in it.</summary>
internal static class BrokenBuild
{
    /// <summary>Which break is on, and which the code has come by.</summary>
    private const string Switch = """
        internal static class Broken
        {
            public static int Id = -1, Times;
            public static readonly bool[] Reached = new bool[100_000];

            public static bool Is(int id)
            {
                Reached[id] = true;
                if (id != Id) return false;
                if (++Times > 3_000_000) throw new System.InvalidOperationException("With this break the code goes round in a circle.");
                return true;
            }
        }
        """;

    /// <summary>Writes the broken assembly into a folder, and returns its path with all that can be broken in some files and folders of one project.</summary>
    public static (string Assembly, List<Break> Breaks) Write(List<string> places, string folder)
    {
        // The first place decides on the project. A place outside it matches none of its files and
        // gets no breaks.
        var project = ProjectOf(places[0]);
        var arguments = CSharpCommandLineParser.Default.Parse(ArgumentsOf(project), Path.GetDirectoryName(project), null);
        var files = arguments.SourceFiles.AsParallel().AsOrdered().Select(file => Parse(File.ReadAllText(file.Path), file.Path)).ToList();
        var references = arguments.MetadataReferences.Select(static reference => MetadataReference.CreateFromFile(reference.Reference, reference.Properties));
        // Which fields templates fill only the build's own rules know, and they don't run here.
        var options = arguments.CompilationOptions.WithSpecificDiagnosticOptions(arguments.CompilationOptions.SpecificDiagnosticOptions.SetItem("CS8618", ReportDiagnostic.Suppress));
        // Generators run once, on the unbroken code, and what they make stays in the compilation
        // while the chosen files are exchanged.
        var compilation = Generate(arguments, CSharpCompilation.Create(arguments.CompilationName, [.. files, Parse(Switch, "")], references, options));

        // The slash keeps the folder "src/Ui" from taking in "src/UiTests".
        var whole = files.FindAll(file => places.Exists(place => file.FilePath == place || file.FilePath.StartsWith($"{place.TrimEnd('/')}/", StringComparison.Ordinal)));
        var (broken, breaks, refused) = (whole, new List<Break>(), new HashSet<int>());
        int known;
        do
        {
            // What the compiler refuses, such as "text - text", is left out the next time.
            known = refused.Count;
            // Numbers start at 0 again in each pass, so they mean the same places as those in
            // refused. The files are rewritten one after another because they share this list.
            breaks.Clear();
            var next = whole.ConvertAll(file => Break(file, breaks, refused));
            // Trees are removed by identity, so broken has to hold the very ones that the
            // compilation has now.
            compilation = compilation.RemoveSyntaxTrees(broken).AddSyntaxTrees(next);
            broken = next;
            refused.UnionWith(next.AsParallel()
                .SelectMany(file => FaultsIn(compilation.GetSemanticModel(file).GetDiagnostics()).SelectMany(fault => BreaksAt(file.GetRoot(), fault))).ToList());
        }
        while (refused.Count > known);

        var assembly = Path.Combine(folder, $"{arguments.CompilationName}.dll");
        File.Delete(assembly);
        var faults = FaultsIn(compilation.Emit(assembly).Diagnostics).ToList();
        // The numbers keep their gaps: a break's Id need not be its index in this list.
        return faults.Count == 0 ? (assembly, breaks.FindAll(one => !refused.Contains(one.Id))) : throw new InvalidOperationException(string.Join('\n', faults));

        SyntaxTree Parse(string code, string path) => CSharpSyntaxTree.ParseText(code, arguments.ParseOptions, path);
    }

    /// <summary>
    /// Climbs from a file or folder to the nearest folder with exactly one project; one with two is
    /// passed over.
    /// </summary>
    private static string ProjectOf(string place) =>
        Directory.Exists(place) && Directory.GetFiles(place, "*.csproj") is [var project] ? project : ProjectOf(Path.GetDirectoryName(place)!);

    /// <summary>What the build would tell the compiler.</summary>
    private static List<string> ArgumentsOf(string project)
    {
        // The build goes through its steps without running the compiler and prints its arguments
        // as JSON. Referenced projects aren't built along, so their assemblies have to be there.
        string[] questions = ["-getItem:CscCommandLineArgs", "-p:ProvideCommandLineArgs=true", "-p:SkipCompilerExecution=true", "-p:BuildProjectReferences=false"];
        // Where all is up to date the compiler would be told nothing: this file never is.
        string[] command = ["msbuild", project, "-t:Compile", "-nodeReuse:false", .. questions, "-p:NonExistentFile=none"];
        using var build = Process.Start(new ProcessStartInfo("dotnet", command) { RedirectStandardOutput = true })!;
        return [.. JsonNode.Parse(build.StandardOutput.ReadToEnd())!["Items"]!["CscCommandLineArgs"]!.AsArray().Select(static argument => (string)argument!["Identity"]!)];
    }

    private static Compilation Generate(CSharpCommandLineArguments arguments, Compilation compilation)
    {
        var generators = arguments.ResolveAnalyzerReferences(new Loader()).SelectMany(static reference => reference.GetGenerators(LanguageNames.CSharp));
        CSharpGeneratorDriver.Create(generators, parseOptions: arguments.ParseOptions).RunGeneratorsAndUpdateCompilation(compilation, out var complete, out _);
        return complete;
    }

    private static SyntaxTree Break(SyntaxTree file, List<Break> breaks, HashSet<int> refused)
    {
        var breaker = new Breaker(Path.GetRelativePath(Environment.CurrentDirectory, file.FilePath), breaks, refused);
        // The tree is made from nodes and not from text, so an "||" placed under an "&&" needs no
        // parentheses. Writing it out and parsing it again would change its meaning.
        return CSharpSyntaxTree.Create((CSharpSyntaxNode)breaker.Visit(file.GetRoot()), (CSharpParseOptions)file.Options, file.FilePath, file.Encoding);
    }

    private static IEnumerable<Diagnostic> FaultsIn(IEnumerable<Diagnostic> diagnostics) => diagnostics.Where(static one => one.Severity == DiagnosticSeverity.Error);

    /// <summary>The innermost break around a fault, or else all in the nearest part of the code that has some.</summary>
    private static IEnumerable<int> BreaksAt(SyntaxNode file, Diagnostic fault)
    {
        // Goes outwards from the error to the first node that is a break or holds some. An error
        // within "a - b" of break 7 gives 7, though break 9 may lie around it. Should the error
        // remain, 7 has no mark in the next pass, and the search gets as far as 9.
        var around = file.FindNode(fault.Location.SourceSpan, getInnermostNodeForTie: true).AncestorsAndSelf()
            .FirstOrDefault(static node => node.GetAnnotatedNodes(Breaker.Mark).Any())
            ?? throw new InvalidOperationException($"This doesn't even compile without breaks: {fault}");
        return (around.HasAnnotations(Breaker.Mark) ? [around] : around.GetAnnotatedNodes(Breaker.Mark))
            .SelectMany(static node => node.GetAnnotations(Breaker.Mark)).Select(static mark => int.Parse(mark.Data!, CultureInfo.InvariantCulture));
    }

    private sealed class Loader : IAnalyzerAssemblyLoader
    {
        public void AddDependencyLocation(string fullPath)
        {
        }

        /// <summary>
        /// LoadFrom also looks for dependencies in the folder of the assembly.
        /// </summary>
        public Assembly LoadFromPath(string fullPath) => Assembly.LoadFrom(fullPath);
    }
}
