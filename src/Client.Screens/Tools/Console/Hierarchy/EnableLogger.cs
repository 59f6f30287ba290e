using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Tells when its object is switched on or off, where it stands, and who did it; and when one of the object's components is.</summary>
public sealed class EnableLogger : Behaviour
{
    [Stored] List<Behaviour> _componentList = [];
    [Stored] bool _printParents = true;
    [Stored] bool _printStacktrace = true;

    readonly List<bool> _componentEnableStateList = [];

    /// <summary>A text for each change.</summary>
    public event Action<string>? Changed;

    /// <summary>An animator goes to sleep by the same switch whenever nothing moves.</summary>
    protected override void OnCreated() => _componentList.AddRange(SceneObject.Components.OfType<Behaviour>().Where(component => component != this && component is not Animator));

    protected override void OnEnabled() => PrintEnableStatus(true, null);

    protected override void OnDisabled() => PrintEnableStatus(false, null);

    protected override void OnUpdate()
    {
        for (var i = 0; i < _componentList.Count; i++)
        {
            var watched = _componentList[i];
            if (watched == null)
                continue;

            if (i >= _componentEnableStateList.Count)
                _componentEnableStateList.Add(watched.Enabled);
            else if (_componentEnableStateList[i] != watched.Enabled)
                PrintEnableStatus(_componentEnableStateList[i] = watched.Enabled, watched);
        }
    }

    void PrintEnableStatus(bool enabled, Behaviour? component)
    {
        if (Changed == null)
            return;

        var text = $"{(component != null ? component.GetType().Name : SceneObject.Name)} {(enabled ? "on" : "off")}";
        if (_printParents)
            text += $"\n  in {PrintParent(component != null ? component.Transform : Transform)}";
        // A component's change is seen a frame later, when nobody knows any more who did it.
        if (_printStacktrace && component == null)
            text += string.Concat(new StackTrace().GetFrames().Select(static frame => frame.GetMethod())
                .Where(static method => method?.DeclaringType?.Namespace?.StartsWith("Vantro", StringComparison.Ordinal) == true && method.DeclaringType != typeof(EnableLogger))
                .Select(static method => $"\n  by {method!.DeclaringType!.Name}.{method.Name}"));
        Changed.Raise(text);
    }

    static string PrintParent(Transform at) => at.Parent != null ? $"{PrintParent(at.Parent)}/{at.Name}" : at.Name;
}
