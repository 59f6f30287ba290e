/*
 * Walks a console line, already split into steps, from a scene object to a value, and reads, sets
 * or calls what it finds there by reflection. Follow finds the object by the first step, tries the
 * second as a component, and hands each further step to Step, whose result is the object for the
 * next one. Step passes methods to Call, fields and properties to Use. Null means failure and ends
 * the walk, while BlankReturn marks a step that is done but has nothing to hand on.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using Vantro.Engine;

namespace Vantro.Client.Tools;

/// <summary>How a line finds its way through the objects of the game.</summary>
public partial class DevConsoleInput
{
    /// <summary>
    /// Static members are not found, nor are private ones that a base class declares, since
    /// reflection leaves those out for a derived type.
    /// </summary>
    internal const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// "SetActive(true)" gives "SetActive" and "true". A dot is not allowed between the brackets,
    /// so "Move(1.5)" doesn't match and is looked up as a field or property name instead.
    /// </summary>
    [GeneratedRegex(@"^([a-zA-Z\d_]+)\(([a-zA-Z\d_\s,-]*)\)$")]
    private static partial Regex MethodPattern { get; }

    /// <param name="log">Null for one that only looks.</param>
    sealed class Path(Action<string>? log)
    {
        /// <summary>What a step answers that succeeded but leads nowhere.</summary>
        static readonly object BlankReturn = new();

        /// <summary>
        /// Needs at least one step. Null comes back for a failure and also for a success without a
        /// value, so only the log tells them apart.
        /// </summary>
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
            // A second step that names no component is taken as a member of the scene object
            // itself: "Station", "Name" reads Name from the object, starting at step 1 instead of
            // 2.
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

        /// <summary>The first of that name, with those above others before them. Big and small letters are the same.</summary>
        static SceneObject? Find(string name)
        {
            // The search goes depth first, root by root. With the roots A, which holds an X, and X
            // itself, the X under A is found before the root.
            return name == "" ? null : Scenes.Loaded.Append(Scenes.Active).Append(Scenes.Kept).SelectMany(static scene => scene.Roots).Select(In).FirstOrDefault(static found => found != null);

            SceneObject? In(SceneObject root) => IsSame(root.Name, name) ? root
                : root.Transform.Children.Select(child => In(child.SceneObject)).FirstOrDefault(static found => found != null);
        }

        /// <summary>
        /// The last one wins if several share the type name. Only the component's own type name
        /// counts, not that of a base class.
        /// </summary>
        static Component? FindComponent(SceneObject scene, string type) => scene.Components.LastOrDefault(component => IsSame(component.GetType().Name, type.Trim()));

        static bool IsSame(string name, string other) => string.Equals(name, other, StringComparison.OrdinalIgnoreCase);

        object? Step(object at, string step, bool isLast, Assigned? assigned)
        {
            try
            {
                var type = at.GetType();
                // Methods are picked by name alone, so of several overloads only the first is
                // tried, whatever the number of arguments.
                if (MethodPattern.Match(step) is { Success: true } call)
                    return type.GetMethods(Members).FirstOrDefault(method => IsSame(method.Name, call.Groups[1].Value)) is { } method ? Call(at, method, call.Groups[2].Value, isLast) : null;
                if (type.GetFields(Members).FirstOrDefault(field => IsSame(field.Name, step)) is { } field)
                    return Use("Field", field.Name, field.FieldType, field.GetValue(at), isLast, field.IsLiteral ? null : assigned, value => field.SetValue(at, value));
                // Indexers are passed over because GetValue is called without an index. A property
                // without a setter gets no assignment, so Use prints its value instead.
                return type.GetProperties(Members).FirstOrDefault(property => IsSame(property.Name, step) && property.GetIndexParameters().Length == 0) is not { } property ? null
                    : Use("Property", property.Name, property.PropertyType, property.GetValue(at), isLast, property.SetMethod == null ? null : assigned, value => property.SetValue(at, value));
            }
            catch (TargetInvocationException e)
            {
                // Reflection wraps what the member threw, so the telling message is the inner one.
                Tell($"{step}: {e.InnerException?.Message}");
                return BlankReturn;
            }
        }

        object? Call(object at, MethodInfo method, string text, bool isLast)
        {
            var wanted = method.GetParameters();
            // "1, 2" becomes "1" and "2". Empty brackets give an empty list rather than one empty
            // argument.
            var given = text.Replace(" ", "") is { Length: > 0 } list ? list.Split(',') : [];
            if (given.Length != wanted.Length)
            {
                Tell($"\"{method.Name}\" has \"{wanted.Length}\" parameters, but you have given \"{given.Length}\"");
                return BlankReturn;
            }

            // Who only looks must not set anything off.
            if (log == null)
                return BlankReturn;

            var arguments = new List<object>();
            for (var i = 0; i < given.Length; i++)
            {
                if (Convert(given[i], wanted[i].ParameterType) is not { } argument)
                    return null;
                arguments.Add(argument);
            }

            var answer = method.Invoke(at, [.. arguments]);
            if (method.ReturnType == typeof(void))
                return BlankReturn;
            // In the middle of a line a null answer ends the walk. At the end it is a valid
            // result, and becomes BlankReturn below so that Follow doesn't report an invalid
            // command.
            if (!isLast)
                return answer;

            Tell($"Method with name \"{method.Name}\" has a return value of \"{answer ?? "null"}\"");
            return answer ?? BlankReturn;
        }

        object? Use(string kind, string name, Type type, object? value, bool isLast, Assigned? assigned, Action<object?> set)
        {
            if (!isLast)
                return value;

            if (assigned == null || log == null)
            {
                Tell($"{kind} with name \"{name}\" and type \"{type.FullName}\" has a value of \"{value ?? "null"}\"");
                return value ?? BlankReturn;
            }

            var wanted = assigned.IsLiteral ? Convert((string)assigned.Value!, type) : assigned.Value;
            // Null from a literal means that Convert failed and has told why, so nothing is set;
            // null from any other source is a real value and is set. Anything else must already
            // fit the type: a long for an int member is left out without a message.
            if (wanted == null ? !assigned.IsLiteral : type.IsInstanceOfType(wanted))
            {
                set(wanted);
                Tell($"{kind} with name \"{name}\" and type \"{type.FullName}\" has been set to value \"{wanted ?? "null"}\"");
            }

            // After an assignment this is still the value from before it, as it was read before
            // Use was called.
            return value ?? BlankReturn;
        }

        object? Convert(string text, Type type)
        {
            try
            {
                // The invariant culture reads "1.5" alike on every device. Text converts only to
                // enums and simple types such as numbers, bool and string; a Vector3 ends in the
                // InvalidCastException caught below.
                return type.IsEnum ? Enum.Parse(type, text, ignoreCase: true) : System.Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            }
            catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException or ArgumentException)
            {
                Tell($"Conversion error: {e.Message}");
                return null;
            }
        }

        void Tell(string text) => log?.Invoke(text);
    }
}
