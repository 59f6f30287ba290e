/*
 * Rebuilds the whole list of tweaks each time it is enabled, in three parts: a switch for each
 * bool property of SROptionsEx, a button for each marked method that is of use in the current
 * section, and a slider for each marked field of the components in the game. Reflection finds all
 * of them, so a new member needs only the right type or attribute to appear. Rows are copies of
 * the templates, which Add places below _list in the order of the calls. Components that appear
 * later are missing until the list is enabled again.
 */
using System;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Vantro.Client.Tools;

/// <summary>Lists what may be tweaked: the options, and the marked numbers of whatever lives in the game when the list is opened.</summary>
public sealed partial class CheatsManager : MonoSingleton<CheatsManager>
{
    /// <summary>
    /// DeclaredOnly keeps the members of base classes out of the options and lists each field just
    /// once, under the type that declares it.
    /// </summary>
    const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Going through all component types is costly, so it happens once, when the first list is
    /// built. A type without marked fields yields an empty group in the lookup, so no check is
    /// needed for it.
    /// </summary>
    static readonly Lazy<ILookup<Type, FieldInfo>> Numbers = new(static () => ClientCode.Types.Where(static type => type.IsAssignableTo(typeof(Component)))
        .SelectMany(static type => type.GetFields(Members)).Where(static field => field.IsDefined(typeof(TweakRange))).ToLookup(static field => field.DeclaringType!));

    [Stored] SROptionsEx _options;
    [Stored] SectionManagerObserverConfiguration _sections;
    [Stored] Transform _list;
    [Stored] TweakButton _button;
    [Stored] TweakSlider _slider;
    [Stored] Toggle _switch;
    [Stored] Label _heading;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // ToList takes a snapshot, so that destroying rows can't disturb the walk over the
        // children.
        foreach (var old in _list.Children.ToList())
            Destroy(old.SceneObject);

        AddHeading("Options");
        OneByOne.Do(typeof(SROptionsEx).GetProperties(Members).Where(static option => option.PropertyType == typeof(bool)), "while it was listed", AddSwitch);

        _sections.TryGetSectionConfig(SectionManager.Current, out var here);
        // A method is listed if the current section names it or if no section does. One named only
        // for section A is missing in section B, while one named nowhere appears in both. An
        // unknown section gives an empty array here, never null.
        foreach (var group in typeof(SROptionsEx).GetMethods(Members).Where(method => method.IsDefined(typeof(TweakFunction)) && (here.Contains(method.Name) || !IsBound(method.Name)))
            .GroupBy(static method => method.GetCustomAttribute<TweakFunction>()!.Category))
        {
            AddHeading(group.Key);
            foreach (var method in group)
                Add(_button).SetData(Words(method.Name), method, Call);
        }

        // Distinct keeps a component that is reached twice from getting its sliders twice.
        foreach (var group in Scenes.Loaded.Append(Scenes.Kept).SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetComponentsInChildren<Behaviour>()).Distinct()
            .SelectMany(static component => Numbers.Value[component.GetType()].Select(field => (Field: field, Component: component)))
            .GroupBy(static number => number.Field.GetCustomAttribute<TweakRange>()!.Category))
        {
            AddHeading(group.Key);
            foreach (var (field, component) in group)
                Add(_slider).SetData(field, component);
        }
    }

    bool IsBound(string option) => _sections.Entries.Any(entry => entry.OptionNames.Contains(option));

    /// <summary>
    /// The delegate type demands a method without parameters that returns nothing; a marked method
    /// of another shape throws when pressed.
    /// </summary>
    void Call(object? method) => ((MethodInfo)method!).CreateDelegate<Action>(_options)();

    void AddHeading(string text) => Add(_heading).Text = text;

    void AddSwitch(PropertyInfo option)
    {
        var made = Add(_switch);
        made.GetComponentInChildren<Label>(includeInactive: true)!.Text = Words(option.Name);
        // The present value is set before the handler is added, so building the list doesn't run
        // the option's setter, which may save or change something.
        made.SetQuietly((bool)option.GetValue(_options)!);
        made.Changed.Add(on => option.SetValue(_options, on));
    }

    T Add<T>(T template) where T : Component
    {
        var made = Instantiate(template, _list);
        made.SceneObject.SetActive(true);
        return made;
    }

    /// <summary>
    /// Puts a space before a capital that follows a lowercase letter and lowers it: ShowEachHull
    /// becomes "Show each hull".
    /// </summary>
    static string Words(string name) => WordStart().Replace(name, static start => " " + start.Value.ToLowerInvariant());

    [GeneratedRegex(@"(?<=\p{Ll})\p{Lu}")]
    private static partial Regex WordStart();
}
