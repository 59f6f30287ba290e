using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Vantro.Client.Tools;

/// <summary>How a line finds its way through the objects of the game.</summary>
public partial class DevConsoleInput
{
    internal const BindingFlags All = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    [GeneratedRegex(@"^(\w+)\((.*)\)$")]
    private static partial Regex MethodPattern { get; }

    /// <summary>The dots between the steps of a path. Those of numbers stand within brackets.</summary>
    [GeneratedRegex(@"\.(?![^(]*\))")]
    private static partial Regex StepPattern { get; }

    /// <summary>Every object of the game, those above others before them.</summary>
    static IEnumerable<SceneObject> Objects => Scenes.Loaded.Append(Scenes.Active).Append(Scenes.Kept).Distinct().SelectMany(static scene => scene.Roots).SelectMany(WithAllBelow);

    static IEnumerable<SceneObject> WithAllBelow(SceneObject at) => at.Transform.Children.SelectMany(static child => WithAllBelow(child.SceneObject)).Prepend(at);

    /// <param name="log">Null for one that only looks.</param>
    sealed class Path(Action<string>? log)
    {
        /// <summary>What a step answers that succeeded but leads nowhere.</summary>
        static readonly object BlankReturn = new();

        /// <summary>Puts the object at which the path stands back where it came from. A structure is a copy, of whose changes nobody hears otherwise.</summary>
        Action? _putBack;

        public object? Follow(string[] steps, Assigned? assigned)
        {
            var name = steps[0].Trim();
            if (Find(name) is not { } scene)
            {
                Tell($"No gameobject found with name \"{name}\"");
                return null;
            }

            if (steps.Length == 1)
            {
                Tell($"GameObject with Name \"{scene.Name}\" found");
                return scene;
            }

            object? at = FindComponent(scene, steps[1]);
            var next = at == null ? 1 : 2;
            if (at != null && steps.Length == 2)
                Tell($"Component of type \"{at.GetType().FullName}\" found on GameObject \"{scene.Name}\"");

            at ??= scene;
            for (; next < steps.Length; next++)
            {
                var isLast = next == steps.Length - 1;
                at = Step(at!, steps[next].Trim(), isLast, isLast ? assigned : null);
                if (at == null)
                {
                    Tell($"Invalid command or null value encountered: {steps[next]}");
                    return null;
                }
            }

            return ReferenceEquals(at, BlankReturn) ? null : at;
        }

        /// <summary>The first of that name, with those above others before them, and those that are switched on before all others. "above/below" is a way.</summary>
        static SceneObject? Find(string name)
        {
            var (top, below) = name.IndexOf('/') is > 0 and var end ? (name[..end], name[(end + 1)..]) : (name, "");
            var found = name == "" ? [] : Objects.Where(one => IsSame(one.Name, top)).Select(one => below == "" ? one : one.Find(below)).OfType<SceneObject>().ToList();
            return found.Find(static one => one.ActiveInHierarchy) is { } active ? active : found.FirstOrDefault();
        }

        static Component? FindComponent(SceneObject scene, string type) => scene.Components.LastOrDefault(component => IsSame(component.GetType().Name, type.Trim()));

        static bool IsSame(string name, string other) => string.Equals(name, other, StringComparison.OrdinalIgnoreCase);

        object? Step(object at, string step, bool isLast, Assigned? assigned)
        {
            try
            {
                var type = at.GetType();
                if (MethodPattern.Match(step) is { Success: true } call)
                    return CallByName(at, type, call.Groups[1].Value, Arguments(call.Groups[2].Value), isLast);
                // "Text" is the property that draws anew, although "text" is what it keeps.
                return Members(type).Where(member => IsSame(member.Name, step)).OrderBy(member => member.Name != step).FirstOrDefault() switch
                {
                    FieldInfo field => Use("Field", field.Name, field.FieldType, field.GetValue(at), isLast, assigned, SetterOf(at, field.IsLiteral ? null : field.SetValue)),
                    PropertyInfo property =>
                        Use("Property", property.Name, property.PropertyType, property.GetValue(at), isLast, assigned,
                        SetterOf(at, property.SetMethod == null ? null : property.SetValue)),
                    _ => null
                };
            }
            catch (Exception e)
            {
                // Whatever it was: the game goes on.
                Tell($"{step}: {(e is TargetInvocationException { InnerException: { } thrown } ? thrown : e).Message}");
                return BlankReturn;
            }
        }

        /// <summary>Null for what can't be changed.</summary>
        Action<object?>? SetterOf(object at, Action<object, object?>? set)
        {
            var putBack = _putBack;
            return set == null || at is ValueType && putBack == null ? null : value =>
            {
                set(at, value);
                putBack?.Invoke();
            };
        }

        static IEnumerable<MemberInfo> Members(Type type) =>
            type.GetFields(All).Concat<MemberInfo>(type.GetProperties(All).Where(static property => property.GetIndexParameters().Length == 0));

        static string[] Arguments(string text) => text.Trim() is { Length: > 0 } list ? list.Split(',', StringSplitOptions.TrimEntries) : [];

        /// <summary>Calls, of several with one name, the one that takes as many arguments.</summary>
        object? CallByName(object at, Type type, string name, string[] given, bool isLast)
        {
            var named = type.GetMethods(All).Where(method => IsSame(method.Name, name)).ToList();
            if (named.Find(method => method.GetParameters().Length == given.Length) is { } method)
                return Call(at, method, given, isLast);
            if (named.Count == 0)
                return null;

            Tell($"\"{named[0].Name}\" has \"{named[0].GetParameters().Length}\" parameters, but you have given \"{given.Length}\"");
            return BlankReturn;
        }

        object? Call(object at, MethodInfo method, string[] given, bool isLast)
        {
            // Whoever only looks must not set anything off.
            if (log == null)
                return BlankReturn;

            var (wanted, arguments) = (method.GetParameters(), new List<object>());
            for (var i = 0; i < given.Length; i++)
            {
                if (Convert(given[i], wanted[i].ParameterType) is not { } argument)
                    return null;
                arguments.Add(argument);
            }

            _putBack = null;
            // What stands in a map is called by its key.
            var answer = Seen(string.Join(' ', given), Seen(method.Name, method.Invoke(at, [.. arguments])));
            if (method.ReturnType == typeof(void))
                return BlankReturn;
            if (!isLast)
                return answer;

            Tell($"Method with name \"{method.Name}\" has a return value of \"{answer ?? "null"}\"");
            return answer ?? BlankReturn;
        }

        object? Use(string kind, string name, Type type, object? held, bool isLast, Assigned? assigned, Action<object?>? set)
        {
            var value = Seen(name, held);
            if (!isLast)
            {
                _putBack = held is ValueType && set != null ? () => set(held) : null;
                return value;
            }

            if (assigned == null || log == null || set == null)
            {
                Tell($"{kind} with name \"{name}\" and type \"{type.FullName}\" has a value of \"{value ?? "null"}\"");
                return value ?? BlankReturn;
            }

            if (TryRead(assigned, type, out var wanted))
            {
                set(wanted);
                Tell($"{kind} with name \"{name}\" and type \"{type.FullName}\" has been set to value \"{wanted ?? "null"}\"");
            }

            return value ?? BlankReturn;
        }

        /// <summary>An object whose name is also a word doesn't keep that word from being written.</summary>
        bool TryRead(Assigned assigned, Type type, out object? wanted)
        {
            var (found, text) = (assigned.Found, assigned.Text);
            var isNull = found == null && text == "null" && (!type.IsValueType || Nullable.GetUnderlyingType(type) != null);
            wanted = isNull ? null : type.IsInstanceOfType(found) ? found : Convert(found is null or Engine.SceneObject ? text : found, type);
            return isNull || wanted != null;
        }

        object? Convert(object value, Type type)
        {
            type = Nullable.GetUnderlyingType(type) ?? type;
            try
            {
                return type.IsEnum ? Enum.Parse(type, $"{value}", ignoreCase: true) : System.Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
            }
            catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException or ArgumentException)
            {
                Tell($"Conversion error: {e.Message}");
                return null;
            }
        }

        /// <summary>Nobody reads a secret here, nor hands it on to something that shows it.</summary>
        static object? Seen(string name, object? value) => value is string text && text != "" ? ToolSecrets.Hide(IsTypedInSecret(text) ? "password" : name, text) : value;

        static bool IsTypedInSecret(string text) => Scenes.FindAll<TextField>(includeInactive: true).Exists(field => field.Content is TextContent.Password or TextContent.Pin && field.Text == text);

        void Tell(string text) => log?.Invoke(ToolSecrets.Hide("", text));
    }
}
