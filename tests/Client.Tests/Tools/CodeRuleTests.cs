/*
 * Runs each of the build's own code rules on small pieces of C# compiled in memory and compares
 * what it reports with what is expected. A test puts its line into a snippet and hands it to
 * FaultsOf, which lets Compile build it, attaches the analyzer and any tables as additional files,
 * and returns the messages in source order. Rows that expect nothing show what a rule must leave
 * alone. The test of the suppressor calls Compile itself, since it needs the compiler's own
 * warnings too.
 */
using System;
using System.Collections.Generic;
using System.IO;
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

/// <summary>What the build says of code that breaks one of our own rules, and that it says nothing of the rest.</summary>
public sealed class CodeRuleTests
{
    /// <summary>
    /// The runtime keeps the paths of the assemblies this process may load in one string. Using
    /// them all lets the snippets name engine types such as Behaviour without a list kept by hand.
    /// </summary>
    private static readonly MetadataReference[] s_libraries =
        [.. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Select(static file => MetadataReference.CreateFromFile(file))];

    /// <summary>
    /// A null check on a field must be written with == or !=. The result of a call may use ?., and
    /// a pattern that asks for a member passes, while the bare { } is reported. Parentheses don't
    /// hide a field, and a type parameter constrained to Ship counts as a Ship.
    /// </summary>
    [Theory]
    [InlineData("_ = _kept == null || Find()?.Enabled == true || _kept is { Enabled: true };")]
    [InlineData("_ = _kept?.Enabled;", "?.")]
    [InlineData("_ = (_kept)?.Enabled;", "?.")]
    [InlineData("_ = _kept ?? this;", "??")]
    [InlineData("_kept ??= this;", "??=")]
    [InlineData("_ = _kept is null;", "is")]
    [InlineData("_ = _kept is not null;", "is")]
    [InlineData("_ = _kept is { };", "is")]
    [InlineData("_ = Any<Ship>(null); T? Any<T>(T? one) where T : Ship => one ?? one;", "??")]
    public async Task DestroyedObjectsAreOnlyKnownByTheirOwnComparison(string line, params string[] overlooks)
    {
        // With two dollar signs only doubled braces are filled in, so the single braces of the C#
        // code stay as they are.
        var faults = await FaultsOf(new EngineNullAnalyzer(), $$"""
            class Ship : Vantro.Engine.Behaviour { Ship? _kept; Ship? Find() => null; void Look() { {{line}} } }
            """);
        // The operator is the first thing in single quotes in the message, so splitting there
        // yields it at index 1.
        Assert.Equal(overlooks, faults.Select(static fault => fault.Split('\'')[1]));
    }

    /// <summary>
    /// The first row has its own Now and Run and must pass: bans go by the symbol, not by its name.
    /// ToLower is reported although it is only turned into a delegate and not called.
    /// </summary>
    [Theory]
    [InlineData("_ = Now + Text.ToLowerInvariant(); Run(1);")]
    [InlineData("_ = System.DateTime.Now;", "Not 'DateTime.Now': ask the clock")]
    [InlineData("System.Func<string> lower = Text.ToLower;", "Not 'String.ToLower': mind Turkey")]
    [InlineData("System.Threading.Tasks.Task.Run(() => 1);", "Not 'Task.Run': nobody waits")]
    public async Task ABannedCallComesWithItsAdvice(string line, params string[] faults)
    {
        var code = $$"""class Ship { int Now = 1; string Text = ""; void Run(int way) { } void Look() { {{line}} } }""";
        // Each line is a documentation id, an arrow and the advice. An id without parentheses is
        // the overload without parameters; the last one is the generic Run that takes a Func of
        // its own type parameter, which is what Run(() => 1) binds to.
        var list = new Table("BannedCalls.txt", """
            P:System.DateTime.Now -> ask the clock
            M:System.String.ToLower -> mind Turkey
            M:System.Threading.Tasks.Task.Run``1(System.Func{``0}) -> nobody waits
            """);
        Assert.Equal(faults, await FaultsOf(new BannedCallAnalyzer(), code, list));
    }

    /// <summary>
    /// The code is empty, so this fault can only come from checking the list itself. Without that
    /// check a misspelt ban would forbid nothing and nobody would notice.
    /// </summary>
    [Fact]
    public async Task AMisspeltBanIsNamed() => Assert.Equal(["BannedCalls.txt names 'P:System.DateTime.Noww', which does not exist"],
        await FaultsOf(new BannedCallAnalyzer(), "", new Table("BannedCalls.txt", "P:System.DateTime.Noww -> ask the clock")));

    /// <summary>
    /// Tools may be used only where DEBUG is certain. An inner #if within #if DEBUG still counts,
    /// but code after the #endif doesn't, nor does the #else of another symbol. The line breaks are
    /// needed because a directive must stand first on its line.
    /// </summary>
    [Theory]
    [InlineData("new Panel();", 1)]
    [InlineData("List<Rows<int>> rows;", 1)]
    [InlineData("new Shared();", 0)]
    [InlineData("\n#if DEBUG\n#if !FAST\nnew Panel();\n#endif\n#endif\n", 0)]
    [InlineData("\n#if DEBUG\n#endif\nnew Panel();", 1)]
    [InlineData("\n#if FAST\n#else\nnew Panel();\n#endif\n", 1)]
    public async Task OnlyDevelopersHaveTheirTools(string line, int faults)
    {
        // The cref to Panel is in each row, also in those that expect 0, so naming a tool in
        // documentation is allowed. Shared has a part here as well as among the tools, which makes
        // it usable.
        var game = $$"""using System.Collections.Generic; /** <summary><see cref="Panel"/></summary> */ class Game { void Play() { {{line}} } } partial class Shared { }""";
        // Only the folder sets Panel and Rows apart as tools, so the paths matter here.
        var found = await FaultsOf(new DeveloperToolAnalyzer(), [("src/Game.cs", game), ("src/Tools/Console/Panel.cs", "class Panel { } class Rows<T> { } partial class Shared { }")]);
        Assert.Equal(faults, found.Length);
    }

    /// <summary>
    /// A list passes because there is a reader for IList of the same type, but an array needs its
    /// own, although it implements that interface. A plain long needs none, and an open T can't be
    /// judged before it is known.
    /// </summary>
    [Theory]
    [InlineData("Ship")]
    [InlineData("List<Ship>")]
    [InlineData("long")]
    [InlineData("T")]
    [InlineData("Fleet", "Fleet")]
    [InlineData("List<Fleet>", "List<Fleet>")]
    [InlineData("Ship[]", "Ship[]")]
    public async Task ARecordIsOnlyReadByItsReader(string type, params string[] missing)
    {
        // The snippet brings its own IParsable and deserializer. The parameter types of the Fill
        // methods say what can be read: Ship and IList of Ship, but not Fleet.
        var faults = await FaultsOf(new ReaderAnalyzer(), $$"""
            using System.Collections.Generic;
            class Ship { } class Fleet { }
            class Reply : Vantro.Networking.Core.IParsable { public T ToObject<T>() => default!; void Read<T>() => ToObject<{{type}}>(); }
            namespace Vantro.Networking.Core { interface IParsable { T ToObject<T>(); } }
            namespace Vantro.Client.JsonDeserialization { class GeneratedJSONDeserializer { void Fill(Ship ship, object json) { } void Fill(IList<Ship> ships, object json) { } } }
            """);
        Assert.Equal(missing.Select(static name => $"There is no JSON reader for {name}: declare it in a .readers file, or \"register\" it there if it is a list or a map"), faults);
    }

    /// <summary>
    /// What counts is the argument for the parameter named resource, wherever it stands, and the
    /// key of a dictionary from long to long. Amounts, values and int keys may be 77. Constants are
    /// followed to their value, so Gold is reported as 79, and 0 is accepted though the table lacks
    /// it.
    /// </summary>
    [Theory]
    [InlineData("Give(2, 77); Give(amount: 77, resource: 1); Give(None, 5); new Dictionary<long, long> { [2] = 77 }; new Dictionary<int, int> { [77] = 1 };")]
    [InlineData("Give(3, 1);", 3)]
    [InlineData("this?.Give(amount: 1, resource: 3);", 3)]
    [InlineData("Give(Gold, 1);", 79)]
    [InlineData("new Dictionary<long, long> { [1] = 5, [Gold] = 5 };", 79)]
    public async Task NobodyPaysWithWhatNobodyHas(string line, params int[] unknown)
    {
        var code = $$"""using System.Collections.Generic; class Shop { const long None = 0, Gold = 79; void Give(long resource, long amount) { } void Sell() { {{line}} } }""";
        var faults = await FaultsOf(new ResourceAnalyzer(), code, new Table("content/resource_specs.xml", """<all><resource_specs id="1" /><resource_specs name="ore" id="2" /></all>"""));
        Assert.Equal(unknown.Select(static id => $"There is no resource {id} in resource_specs.xml"), faults);
    }

    /// <summary>
    /// Only the first word of a summary counts, even if it stands on the next line, and only as a
    /// whole word: Items merely begins like It. An ordinary comment is not looked at. A null word
    /// means that no fault is expected.
    /// </summary>
    [Theory]
    [InlineData("/// <summary>Its", "Its")]
    [InlineData("/// <summary>\n    /// They", "They")]
    [InlineData("/// <summary>Items", null)]
    [InlineData("// It", null)]
    public async Task ASummarySaysOfWhomItSpeaks(string comment, string? word) => Assert.Equal(word is null ? [] : [$"Say who or what is meant: \"{word}\" stands alone in a tooltip"],
        await FaultsOf(new SubjectAnalyzer(), comment + " are open.</summary>\nclass Door { }"));

    /// <summary>
    /// The rule follows the parameter named moment, so a link or the text for Sing may be anything,
    /// and so may the number of the other overload. Both branches of a conditional are checked:
    /// with "won" known, only "beaten" is reported.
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
        var code = $$"""
            class Talk { public void Say(string moment, string link = "") { } public void Say(int moment) { } public void Sing(string song) { } }
            class Fight { void End(Talk talk, bool won) { {{call}} } }
            """;
        var faults = await FaultsOf(new MomentAnalyzer(), code, new Table("content/talk.xml", """<talk><moment name="won" /><moment name="lost" chance="3" /></talk>"""));
        Assert.Equal(unknown.Select(static word => $"talk.xml has no <moment name=\"{word}\" />: add it there, and its lines to talk.csv"), faults);
        // Without the table there is nothing to compare with, so even the unknown words pass.
        Assert.Empty(await FaultsOf(new MomentAnalyzer(), code));
    }

    /// <summary>
    /// Calling a void event directly is reported, with or without Invoke, and so is calling the
    /// field that an event's own accessors fill. Events that return a value, a delegate field
    /// behind no event and ordinary methods pass.
    /// </summary>
    [Theory]
    [InlineData("Told?.Raise(); Asked?.Invoke(); _given?.Invoke(); Now();")]
    [InlineData("Told?.Invoke();", "Told")]
    [InlineData("Told?.Invoke(); if (Hit != null) Hit(3);", "Told", "Hit")]
    [InlineData("this.Told!.Invoke();", "Told")]
    [InlineData("_behind?.Invoke();", "_behind")]
    [InlineData("_once?.Invoke();", "_once")]
    public async Task AnEventIsToldSoThatEveryListenerHearsIt(string line, params string[] bare)
    {
        // Kept and HeldOnce fill their fields in two ways, by += and by assigning a combined
        // value; the rule has to recognise both as the field behind an event.
        var faults = await FaultsOf(new RaiseAnalyzer(), $$"""
            using System;
            class Ship
            {
                event Action? Told; event Action<int>? Hit; event Func<bool>? Asked; event Action Kept { add => _behind += value; remove => _behind -= value; }
                event Action HeldOnce { add => _once = _once - value + value; remove => _once -= value; }
                Action? _behind, _once, _given;
                void Now() { }
                void Tell() { {{line}} }
            }
            """);
        Assert.Equal(bare, faults.Select(static fault => fault.Split('\'')[1]));
    }

    /// <summary>
    /// Adding to another object's public void delegate is reported unless it is an event or marked
    /// Joinable. Taking away isn't, so Given is named once for its two lines. A plain assignment
    /// passes, but one that adds to the old value counts as joining.
    /// </summary>
    [Theory]
    [InlineData("fleet.Moved += Look; fleet.Allowed += Look; fleet.Asked += () => true; fleet.Count += 1; _own += Look; fleet.Left = Look;")]
    [InlineData("fleet.Left += Look;", "Left")]
    [InlineData("fleet.Given += Look; fleet.Given -= Look;", "Given")]
    [InlineData("new List<Fleet>()[0].Left += Look;", "Left")]
    [InlineData("fleet.Left = fleet.Left - Look + Look; fleet.Count = fleet.Count + 1;", "Left")]
    public async Task OthersOnlyJoinWhatIsAnEvent(string line, params string[] bare)
    {
        var faults = await FaultsOf(new JoinAnalyzer(), $$"""
            using System;
            using System.Collections.Generic;
            class JoinableAttribute(string why) : Attribute { public string Why => why; }
            class Fleet
            {
                public event Action? Moved; public Action? Left; public Func<bool>? Asked; public Action? Given { get; set; } public int Count;
                [Joinable("told by Raise")] public Action? Allowed;
                void Move() => Moved?.Invoke();
            }
            class Map { Action? _own; void Look() { } void Show(Fleet fleet) { {{line}} } }
            """);
        Assert.Equal(bare, faults.Select(static fault => fault.Split('\'')[1]));
    }

    /// <summary>
    /// The missing value is excused only for a Stored field that isn't optional and holds a
    /// component, an interface or a T constrained to Component. In a SettingsAsset it is not
    /// excused. With a constructor the compiler puts the warning there instead of at the field, so
    /// _title and _other must still be told apart.
    /// </summary>
    [Theory]
    [InlineData("[Stored] Label _title;")]
    [InlineData("[Stored] Label _title; Panel() { }")]
    [InlineData("[Stored] IRow _row;")]
    [InlineData("[Stored] T _row;")]
    [InlineData("Label _title;", "_title")]
    [InlineData("[Stored(Optional = true)] Label _title;", "_title")]
    [InlineData("[Stored] Label _title; Label _other; Panel() { }", "_other")]
    [InlineData("[Stored] string _text; [Stored] List<Label> _lines;", "_text", "_lines")]
    [InlineData("class Look : SettingsAsset { [Stored] Sprite _picture; }", "_picture")]
    public async Task OnlyWhatEachTemplateHasToFillNeedsNoValue(string fields, params string[] empty)
    {
        var project = Compile([("src/Panel.cs", $$"""
            using System.Collections.Generic; using Vantro.Engine; using Vantro.Engine.Ui;
            interface IRow { } class Panel<T> : Behaviour where T : Component { {{fields}} }
            """)]);
        // The suppressor reports nothing itself but acts on the compiler's CS8618, which
        // GetAnalyzerDiagnosticsAsync would leave out. A suppressed warning can still be listed
        // with its mark, hence the filter below.
        var faults = await project.WithAnalyzers([new StoredFieldSuppressor()]).GetAllDiagnosticsAsync();
        Assert.Equal(empty, faults.Where(static fault => fault.Id == "CS8618" && !fault.IsSuppressed).Select(static fault => fault.GetMessage().Split('\'')[1]));
    }

    /// <summary>
    /// For rules that don't depend on the folder; the path given here lies outside the tools.
    /// </summary>
    private static Task<string[]> FaultsOf(DiagnosticAnalyzer rule, string code, params AdditionalText[] tables) => FaultsOf(rule, [("src/Code.cs", code)], tables);

    private static async Task<string[]> FaultsOf(DiagnosticAnalyzer rule, IEnumerable<(string Path, string Text)> files, params AdditionalText[] tables)
    {
        var faults = await Compile(files).WithAnalyzers([rule], new AnalyzerOptions([.. tables])).GetAnalyzerDiagnosticsAsync();
        // Analyzers promise no order, so the faults are sorted by where they start in their file
        // for the exact comparisons. With several files these positions mix, which is why the
        // tools test only counts.
        return [.. faults.OrderBy(static fault => fault.Location.SourceSpan.Start).Select(static fault => fault.GetMessage())];
    }

    private static CSharpCompilation Compile(IEnumerable<(string Path, string Text)> files)
    {
        // Parse makes documentation comments part of the syntax tree, as the summary rule needs.
        // DEBUG is defined so that code under #if DEBUG is parsed and not skipped; FAST is not.
        var options = new CSharpParseOptions(documentationMode: DocumentationMode.Parse, preprocessorSymbols: ["DEBUG"]);
        // The added slash roots each path. Nullable is on because the snippets write types with ?
        // and CS8618 only exists with it.
        var project = CSharpCompilation.Create("small", files.Select(file => CSharpSyntaxTree.ParseText(file.Text, options, "/" + file.Path)), s_libraries,
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable));
        // A snippet with a typing error could make a rule find nothing and a test pass for the
        // wrong reason. Warnings are let through, since some snippets are meant to cause them.
        Assert.DoesNotContain(project.GetDiagnostics(), static fault => fault.Severity == DiagnosticSeverity.Error);
        return project;
    }

    /// <summary>
    /// Gives an analyzer a table from memory in place of a file in the project; the path is what
    /// tells one table from another.
    /// </summary>
    private sealed class Table(string path, string text) : AdditionalText
    {
        public override string Path => path;

        public override SourceText GetText(CancellationToken cancellationToken = default) => SourceText.From(text);
    }
}
