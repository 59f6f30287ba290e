using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Orvex.LocalServer;

/// <summary>
/// Makes each class of the server once, with the others that its constructor asks for. A new class needs no registration.
/// </summary>
internal sealed class Components : IDisposable
{
    // The generated messages of the same assembly are left out: they are many.
    private static readonly Type[] s_ours = typeof(Components).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.Namespace?.Contains(".Messages") == false)
        .ToArray();

    private readonly Dictionary<Type, object> _made = new();
    private readonly List<Type> _beingMade = [];
    private readonly Stack<IDisposable> _disposables = new();

    public Components() => Add(this);

    /// <summary>Takes in what was made elsewhere.</summary>
    public void Add(object component) => _made.Add(component.GetType(), component);

    public T Get<T>() => (T)Get(typeof(T));

    public static IEnumerable<Type> KindsOf<T>() => s_ours.Where(type => typeof(T).IsAssignableFrom(type));

    /// <summary>One of every class that is a <typeparamref name="T"/>.</summary>
    public List<T> All<T>() => KindsOf<T>().Select(type => (T)Get(type)).ToList();

    /// <summary>Makes what the constructor of <paramref name="type"/> asks for.</summary>
    public object[] MakeNeedsOf(Type type) => type.GetConstructors().Single().GetParameters().Select(parameter => Get(parameter.ParameterType)).ToArray();

    public void Dispose()
    {
        while (_disposables.TryPop(out var disposable))
        {
            disposable.Dispose();
        }
    }

    public object Get(Type type)
    {
        if (_made.TryGetValue(type, out var component))
        {
            return component;
        }

        if (_beingMade.IndexOf(type) is >= 0 and var first)
        {
            var circle = _beingMade.Skip(first).Append(type).Select(member => member.Name);
            throw new InvalidOperationException($"These need each other to be made: {string.Join(" > ", circle)}. Let one ask Components for the next when it needs it.");
        }

        _beingMade.Add(type);
        try
        {
            component = type.GetConstructors().Single().Invoke(BindingFlags.DoNotWrapExceptions, null, MakeNeedsOf(type), null);
        }
        finally
        {
            _beingMade.Remove(type);
        }

        _made.Add(type, component);
        if (component is IDisposable disposable)
        {
            _disposables.Push(disposable);
        }

        return component;
    }
}
