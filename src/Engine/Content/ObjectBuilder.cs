/*
 * Turns the XML of an authored file into scene objects, a template or a settings asset. AddObject
 * and AddContent walk the elements and call each other, while the reading of attributes is queued
 * in fields. Finish then runs that queue and wires the new components. During that run ReadObject,
 * Assign and TryAssignObject set values and collect the template's parameters, so the parameters
 * are complete only after Finish. The queues are not emptied, so a builder serves for one build.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>
/// Builds what one file describes: first all objects with their components, then their fields, so that every field can refer to every object.
/// </summary>
internal sealed partial class ObjectBuilder(ContentLoader loader, AuthoredFile file)
{
    private const string AllElement = "All";

    private static readonly string[] ObjectAttributes = ["at", "pivot", "active", "layer", "tag", "position", "rotation", "scale"];

    /// <summary>
    /// The first object with a name keeps it here; later ones only mark the name as shared.
    /// </summary>
    private readonly Dictionary<string, SceneObject> names = new(StringComparer.OrdinalIgnoreCase);

    // Names that several objects have. They are found from close up only.
    private readonly HashSet<string> shared = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// One parameter may fill several attributes, so each name has a list of slots.
    /// </summary>
    private readonly Dictionary<string, List<Slot>> parameters = [];
    private readonly List<(Component Component, XElement Element)> components = [];
    /// <summary>
    /// Runs in the order of queueing: an object's own attributes come before those of its content,
    /// and an include's before the changes within it.
    /// </summary>
    private readonly List<Action> fields = [];
    /// <summary>
    /// Where an including file's objects go. The last assignment wins; null means the root.
    /// </summary>
    private SceneObject? inside;

    public Template? BuildTemplate()
    {
        var root = AddObject(file.Root, null);
        Finish();
        return root is null ? null : new Template(root, inside ?? root, parameters);
    }

    public List<SceneObject> BuildScene()
    {
        // ToList makes all objects now. Left lazy, the query would run only after Finish had found
        // its queues empty. Elements that gave no object are dropped by OfType.
        var roots = file.Root.Elements().Select(e => AddObject(e, null)).OfType<SceneObject>().ToList();
        Finish();
        return roots;
    }

    public SettingsAsset? BuildSettings(Action<SettingsAsset> made)
    {
        if (loader.Types.Find(file.Root.Name.LocalName) is not { } type || !type.IsSubclassOf(typeof(SettingsAsset)))
        {
            Fault(file.Root, ContentError.UnknownElement, $"There are no settings <{file.Root.Name}>.{Spelling.Hint(file.Root.Name.LocalName, loader.Types.Names)}");
            return null;
        }

        return MakeSettings(type, file.Root, null, asset =>
        {
            // The caller gets the asset before ReadRecord reads the root element into it.
            made(asset);
            ReadRecord(asset, file.Root, null, "id");
        });
    }

    private void Finish()
    {
        // A queued action must not add to fields, since changing a list while it is enumerated
        // throws.
        foreach (var set in fields)
        {
            set();
        }

        // Wiring waits until the queued attributes have been read.
        foreach (var (component, element) in components)
        {
            WireByName(component, element);
        }
    }

    private SceneObject? AddObject(XElement element, SceneObject? parent) => AddObject(element, parent, IncludeOf(element));

    /// <param name="include">The file to include; null for an object that is described here.</param>
    private SceneObject? AddObject(XElement element, SceneObject? parent, string? include)
    {
        var tag = element.Name.LocalName;
        SceneObject made;
        SceneObject? host = null;
        if (tag == "Object")
        {
            // An object gets a rectangle when it says where it lies or when its parent has one, so
            // children of a UI object need no "at" of their own.
            made = SceneObject.NewTemplate("", ui: element.Attribute("at") is not null || parent?.Transform is RectTransform);
            fields.Add(() => ReadObject(made, element, null, null));
        }
        else if (include is { } id)
        {
            // Reported before the lookup, so a reference to a missing template is reported too.
            loader.Referred?.Invoke(file, id);
            if (loader.FindTemplate(id) is not { } template)
            {
                Fault(element, loader.IsBuilding(id) ? ContentError.IncludeCircle : ContentError.MissingReference,
                    loader.IsBuilding(id) ? $"'{id}' includes itself." : $"There is no template '{id}'.");
                return null;
            }

            (made, var copies) = Cloner.CopyTemplate(template.Root);
            // Child objects go into the copy of the template's inner object, while components go
            // to the copied root.
            host = copies.Of(template.Inside);
            // When the whole file is itself an include, objects added by the next file outwards
            // must also reach that inner object.
            inside = element == file.Root ? host : inside;
            fields.Add(() => ReadObject(made, element, template, copies));
        }
        else
        {
            // The likeliest cause is told first: a class name that needs its full form, then a
            // screen that is no shared template, then a misspelling.
            Fault(element, ContentError.UnknownElement, loader.Types.Twins(tag) is { Count: > 0 } twins
                ? $"Several classes are called <{tag}>. Write {string.Join(" or ", twins)}."
                : loader.Source.FilesIn("screens").Any(id => AuthoredFile.NameOf(id) == tag)
                ? $"<{tag}> can be included once the first element of its file has id=\"{AssetLibrary.SharedTemplates}{tag}\"."
                : $"There is no template or class <{tag}>.{Spelling.Hint(tag, loader.Types.Names)}");
            return null;
        }

        // A written name wins. Otherwise an object without a parent is called after this file, one
        // from <All> after the file it came from, and any other after its element.
        made.Name = (string?)element.Attribute("name") ?? (parent is null ? file.Name : tag == AllElement ? AuthoredFile.NameOf(include!) : tag);
        parent?.Transform.AdoptQuietly(made.Transform);
        var name = element.Attribute("name");
        // Only written names and the root's can be looked up; a name taken from an element is not
        // registered.
        if ((name is not null || element == file.Root) && !names.TryAdd(made.Name, made))
        {
            shared.Add(made.Name);
            // Equal names are allowed in different places of the tree. Only an earlier sibling
            // with the same written name, whatever its case, is a fault.
            if (element.ElementsBeforeSelf().Any(e => made.Name.Equals((string?)e.Attribute("name"), StringComparison.OrdinalIgnoreCase)))
            {
                Fault(name ?? (XObject)element, ContentError.DuplicateName, $"Another object beside it is already called '{made.Name}'.");
            }
        }

        // Comes before the content is added, so a mark on a nested object replaces this one.
        if ((string?)element.Attribute("inside") == "true")
        {
            inside = made;
        }

        // Needs the object to be named and adopted already, because children look at their
        // parent's transform.
        AddContent(element, made, host);
        return made;
    }

    /// <param name="owner">Gets the components.</param>
    /// <param name="host">Gets the objects; null when that is the owner and the owner is described here.</param>
    private void AddContent(XElement element, SceneObject owner, SceneObject? host)
    {
        foreach (var child in element.Elements())
        {
            var tag = child.Name.LocalName;
            if (tag == "Change")
            {
                AddChange(child, owner);
            }
            else if (tag == AllElement)
            {
                // The same element serves for every file found, so its attributes are set on each
                // of the copies.
                foreach (var id in loader.Source.FilesIn((string?)child.Attribute("of") ?? ""))
                {
                    AddObject(child, host ?? owner, id);
                }
            }
            else if (tag != "Object" && IncludeOf(child) is null && loader.Types.Find(tag) is { } type && type.IsSubclassOf(typeof(Component)))
            {
                // Reached only when no template has the element's name: a template goes before a
                // component class that is called the same.
                AddComponent(child, type, owner, isIncluded: host is not null);
            }
            else
            {
                // Unknown elements come here too, and AddObject reports them.
                AddObject(child, host ?? owner);
            }
        }
    }

    /// <summary>Another look at an object within an included template.</summary>
    private void AddChange(XElement element, SceneObject included)
    {
        var path = (string?)element.Attribute("of") ?? "";
        if (included.Find(path) is not { } target)
        {
            Fault(element, ContentError.MissingReference, $"'{included.Name}' contains no object '{path}'.");
            return;
        }

        // Queued after the include's own attributes, so what a change says replaces what they set.
        fields.Add(() => ReadObject(target, element, null, null));
        // The target is passed as host as well, which makes AddComponent change the components it
        // already has.
        AddContent(element, target, target);
    }

    private void AddComponent(XElement element, Type type, SceneObject owner, bool isIncluded)
    {
        // What an included object has already is changed, not added once more.
        var component = isIncluded ? owner.Components.FirstOrDefault(c => c.GetType() == type) : null;
        if (component is null)
        {
            component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
            owner.AttachQuietly(component);
            // Only new components are wired and announced. One that was found on the included
            // object just has its attributes read again.
            components.Add((component, element));
            loader.ComponentMade?.Invoke(new AuthoredComponent(file, element, component));
        }

        fields.Add(() => ReadRecord(component, element, owner));
    }

    /// <summary>
    /// Gives null for an element that includes nothing. A &lt;Use&gt; without a template gives an
    /// empty id instead, so it is still treated as an include.
    /// </summary>
    private string? IncludeOf(XElement element)
    {
        var tag = element.Name.LocalName;
        // Within its own file a template's name means the class that is called the same.
        return tag == "Use" ? (string?)element.Attribute("template") ?? "" : tag == file.Name ? null : loader.Source.TemplateOf(tag);
    }

    private void ReadObject(SceneObject target, XElement element, Template? template, Copies? copies)
    {
        foreach (var attribute in StyleFirst(element))
        {
            var name = attribute.Name.LocalName;
            // These attributes steer the building and were used when the object was made or found,
            // so they are no fields to set.
            if (name is "name" or "inside" or "id" || name == "template" && element.Name == "Use" || name == "of" && element.Name.LocalName is "Change" or AllElement)
            {
                continue;
            }

            // A template's parameter goes before an object attribute of the same name.
            if (template?.Parameters.GetValueOrDefault(name) is { } slots)
            {
                // Slots point at objects of the template, so each owner is swapped for its copy. A
                // slot with "Hello " before and "!" after turns "Bob" into "Hello Bob!". Given
                // "{who}", Assign makes it a parameter of this file in turn.
                slots.ForEach(slot => Assign(copies!.Of(slot.Owner), slot.Attribute, slot.TextFor(attribute.Value), attribute, slot.Fixed));
            }
            else if (!TryAssignObject(target, name, attribute.Value, attribute))
            {
                // Only unknown names get here. A known attribute with a bad value has been
                // reported by TryAssignObject, which still returns true.
                Fault(attribute, ContentError.UnknownField, template is null
                    ? $"An object has no '{name}'.{Spelling.Hint(name, ObjectAttributes)}"
                    : $"The template <{element.Name}> has no '{name}'.{Spelling.Hint(name, template.Parameters.Keys.Concat(ObjectAttributes))}");
            }
        }
    }

    /// <summary>
    /// Sets an attribute, or remembers it for the files that include this one: "{title}", or with a default "{title:New}". "{icon?}" is true
    /// where an icon is given.
    /// </summary>
    private void Assign(EngineObject owner, string attribute, string text, XObject place, string[]? besides = null)
    {
        // The search for a brace spares most texts the regular expression. One placeholder is
        // handled at a time.
        if (text.Contains('{') && Parameter().Match(text) is { Success: true } match)
        {
            var (name, asks, fallback) = (match.Groups["name"].Value, match.Groups["asks"].Success, match.Groups["default"]);
            if (!parameters.TryGetValue(name, out var slots))
            {
                parameters.Add(name, slots = []);
            }

            // "center {w:640}x48" is kept as "center " and "x48" around the parameter w, and 640
            // is its default.
            var (before, after) = (text[..match.Index], text[(match.Index + match.Length)..]);
            // For a style, the attributes beside it that hold no placeholder are noted, so that a
            // style given later can leave them alone. Those from an inner template are added to
            // them.
            var fixedHere = attribute == "style" ? place.Parent!.Attributes().Where(a => a != place && !Parameter().IsMatch(a.Value)) : [];
            slots.Add(new Slot(owner, attribute, before, after, asks, [.. besides ?? [], .. fixedHere.Select(static a => a.Name.LocalName)]));
            MarkGiven(owner, attribute);
            // Without a default there is nothing to set yet; the attribute waits for an including
            // file. "{title:}" does have a default, the empty text.
            if (!asks && !fallback.Success)
            {
                return;
            }

            // The template itself gets a usable value: "center 640x48" in the example, or "false"
            // for a question.
            text = before + (asks ? "false" : fallback.Value) + after;
        }

        if (owner is SceneObject o)
        {
            TryAssignObject(o, attribute, text, place);
        }
        else
        {
            // An owner that is no SceneObject must be a Component, or this cast throws.
            AssignField(owner, attribute, text, place, ((Component)owner).SceneObject, besides);
        }
    }

    /// <summary>
    /// Tells whether the attribute belongs to objects, not whether its value could be read.
    /// </summary>
    private bool TryAssignObject(SceneObject target, string attribute, string text, XObject place)
    {
        if (!ObjectAttributes.Contains(attribute))
        {
            return false;
        }

        // Assign comes back here with the default filled in. Each round takes out one placeholder,
        // so this ends.
        if (Parameter().IsMatch(text))
        {
            Assign(target, attribute, text, place);
            return true;
        }

        text = loader.Look.Resolve(text);
        var rect = target.Transform as RectTransform;
        // The last arm stands for "scale". A name added to ObjectAttributes needs an arm of its
        // own, or it would set the scale.
        var known = attribute switch
        {
            "at" => rect is not null && Placement.TryApply(rect, text),
            "pivot" => rect is not null && Try<Vector2>(text, v => rect.Pivot = v),
            "active" => Try<bool>(text, target.SetActiveQuietly),
            "layer" => Try<int>(text, v => target.Layer = v),
            "tag" => Try<string>(text, v => target.Tag = v),
            "position" => Try<Vector3>(text, v => target.Transform.LocalPosition = v),
            "rotation" => Try<Quaternion>(text, v => target.Transform.LocalRotation = v),
            _ => Try<Vector3>(text, v => target.Transform.LocalScale = v),
        };
        if (!known)
        {
            Fault(place, ContentError.WrongValue, $"'{text}' is no '{attribute}'{(rect is null && attribute is "at" or "pivot" ? ": the object is no rectangle" : "")}.");
        }

        return true;

        bool Try<T>(string value, Action<T> set)
        {
            // The setter runs only after success, since a failed read may leave a message in
            // result that can't be cast to T.
            var read = loader.Values.TryRead(typeof(T), value, out var result);
            if (read)
            {
                set((T)result!);
            }

            return read;
        }
    }

    private void Fault(XObject place, ContentError error, string message) => loader.Report(ContentFault.At(file.Path, place, error, message));

    /// <summary>A style is a ground for the other attributes.</summary>
    private static IEnumerable<XAttribute> StyleFirst(XElement element) =>
        element.Attribute("style") is null ? element.Attributes() : element.Attributes().OrderBy(static a => a.Name != "style");

    /// <summary>
    /// A name must begin with a letter, so "{0}" is no parameter and stays as it is. A default runs
    /// up to the first closing brace and may be empty.
    /// </summary>
    [GeneratedRegex(@"\{(?<name>[a-zA-Z]\w*)(?:(?<asks>\?)|:(?<default>[^}]*))?\}")]
    private static partial Regex Parameter();
}
