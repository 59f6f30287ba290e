using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Vantro.Engine;

/// <summary>
/// Compiles the code of components on a thread of its own, then all that it calls, so that the first screen with them needn't wait for it.
/// </summary>
public static class CodeAhead
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly HashSet<Type> Known = [];
    private static Work? work;

    /// <summary>Compiles the code of all components on an object and below it, and what their animators need to reach what they move.</summary>
    public static void Compile(SceneObject top)
    {
        var components = top.GetComponentsInChildren<Component>(includeInactive: true);
        Compile(components.Select(static component => component.GetType()));
        foreach (var animator in components.OfType<Animator>())
        {
            work!.Waiting.Add(animator.CompileAhead);
        }
    }

    /// <summary>Compiles the code of all components in an assembly.</summary>
    public static void Compile(Assembly assembly) => CompileAll<Component>(assembly);

    /// <summary>Compiles the code of all classes of a kind in an assembly.</summary>
    public static void CompileAll<T>(Assembly assembly) =>
        Compile(assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(T)) && !type.ContainsGenericParameters));

    /// <summary>What is left is compiled when somebody calls it.</summary>
    internal static void End()
    {
        work?.Waiting.CompleteAdding();
        work = null;
        Known.Clear();
    }

    private static void Compile(IEnumerable<Type> components)
    {
        if (work is null)
        {
            work = new Work();
            new Thread(work.Run) { Name = "code ahead", IsBackground = true, Priority = ThreadPriority.Lowest }.Start();
        }

        foreach (var component in components)
        {
            for (var type = component; type is not null && type != typeof(object) && Known.Add(type); type = type.BaseType)
            {
                var (mine, known) = (work, type);
                mine.Waiting.Add(() => mine.Begin(known));
            }
        }
    }

    private sealed class Work
    {
        /// <summary>Whose code counts. The system's is compiled already, but for what it makes of other types.</summary>
        private readonly HashSet<Assembly> assemblies = [];
        private readonly HashSet<nint> done = [];
        private readonly HashSet<Type> made = [];

        /// <summary>The methods by their handles: one method that is held keeps all that reflection knows of its type.</summary>
        private readonly Queue<(RuntimeMethodHandle Method, RuntimeTypeHandle Type)> compiled = new();

        public BlockingCollection<Action> Waiting { get; } = [];

        public void Run()
        {
            while (!Waiting.IsAddingCompleted)
            {
                if (Waiting.TryTake(out var begin, compiled.Count > 0 ? 0 : Timeout.Infinite))
                {
                    Try(begin);
                }
                else if (compiled.TryDequeue(out var caller))
                {
                    Follow(caller);
                }
            }
        }

        public void Begin(Type type)
        {
            assemblies.Add(type.Assembly);
            Cloner.CompileCopier(type);
            // What the compiler made of lambdas and routines lies inside.
            Compile(type.GetNestedTypes(BindingFlags.NonPublic).Prepend(type).SelectMany(MethodsOf));
        }

        private static void Try(Action begin)
        {
            try
            {
                begin();
            }
            catch (Exception)
            {
                // Whoever makes such a component will be told.
            }
        }

        private static IEnumerable<MethodBase> MethodsOf(Type type) => type.GetMethods(Own).Cast<MethodBase>().Concat(type.GetConstructors(Own));

        private void Follow((RuntimeMethodHandle Method, RuntimeTypeHandle Type) caller)
        {
            try
            {
                Compile(CalledCode.Of(MethodBase.GetMethodFromHandle(caller.Method, caller.Type)!));
            }
            catch (Exception)
            {
                // Such a method names what isn't there, and will fail where it is called.
            }
        }

        private void Compile(IEnumerable<MethodBase> methods)
        {
            foreach (var method in methods)
            {
                if (method.IsAbstract || method.ContainsGenericParameters || !IsOurs(method) || !done.Add(method.MethodHandle.Value))
                {
                    continue;
                }

                try
                {
                    Type[] arguments = ArgumentsOf(method);
                    // What is called by an interface is only compiled once it has an address.
                    method.MethodHandle.GetFunctionPointer();
                    RuntimeHelpers.PrepareMethod(method.MethodHandle, arguments.Length == 0 ? null : [.. arguments.Select(static argument => argument.TypeHandle)]);
                    compiled.Enqueue((method.MethodHandle, method.DeclaringType!.TypeHandle));
                }
                catch (Exception)
                {
                    // Whoever calls it will be told.
                }

                // Objects made here are known elsewhere by what they override.
                if (method.IsConstructor && made.Add(method.DeclaringType!))
                {
                    Compile(MethodsOf(method.DeclaringType!).Where(static m => m.IsVirtual));
                }
            }
        }

        private bool IsOurs(MethodBase method) => method.DeclaringType is { } type && (assemblies.Contains(type.Assembly)
            || Array.Exists(ArgumentsOf(method), static argument => argument.IsValueType));

        private static Type[] ArgumentsOf(MethodBase method) =>
            [.. method.DeclaringType!.GetGenericArguments(), .. method.IsGenericMethod ? method.GetGenericArguments() : []];
    }
}
