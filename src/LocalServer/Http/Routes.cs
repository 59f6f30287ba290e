/*
 * Finds the handler for a request by walking a tree that has one level per path segment. The
 * constructor builds the tree from the route attributes of the handlers, and a handler with
 * several attributes is entered once for each of them. Find then only reads the tree, depth first:
 * when a branch ends without a handler for the method, the search steps back and tries the next
 * kind of child.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Orvex.LocalServer.Http;

/// <summary>Every class with a <see cref="RouteAttribute"/>, looked up by method and path. Literal segments win over placeholders.</summary>
internal sealed class Routes
{
    private const string Any = "*";

    private readonly Node _root = new();

    public Routes(OneByOne oneByOne)
    {
        foreach (var handler in oneByOne.Make<IRouted>())
        {
            foreach (var route in handler.GetType().GetCustomAttributes<RouteAttribute>())
            {
                Add(route.Route, handler);
            }
        }
    }

    public (IRouted Handler, Dictionary<string, string> Values)? Find(string method, string path)
    {
        var values = new Dictionary<string, string>();
        var handler = Find(_root, method, Split(path), 0, values);
        return handler == null ? null : (handler, values);
    }

    // Some of the client's paths begin with a slash of their own and arrive with two.
    private static string[] Split(string path) => path.Split('/', StringSplitOptions.RemoveEmptyEntries);

    private static IRouted? Find(Node node, string method, string[] segments, int at, Dictionary<string, string> values)
    {
        // Ends the walk before any "{rest...}" is looked at, so such a placeholder needs at least
        // one segment. A handler for the exact method goes before one for "*".
        if (at == segments.Length)
        {
            return node.Handlers.GetValueOrDefault(method) ?? node.Handlers.GetValueOrDefault(Any);
        }

        // A literal that matches but leads nowhere isn't final: with "GET /a/b" and "GET /{x}/c",
        // the path "/a/c" fails below "a" and is then found below "{x}".
        if (node.Literals.TryGetValue(segments[at], out var literal) && Find(literal, method, segments, at + 1, values) is { } exact)
        {
            return exact;
        }

        foreach (var (name, next) in node.Placeholders)
        {
            if (Find(next, method, segments, at + 1, values) is { } matched)
            {
                // Written only on the way back from a match, so that abandoned branches leave no
                // values behind.
                values[name] = segments[at];
                return matched;
            }
        }

        foreach (var (name, rest) in node.Rests)
        {
            if ((rest.Handlers.GetValueOrDefault(method) ?? rest.Handlers.GetValueOrDefault(Any)) is { } matched)
            {
                // Joins what the split left: "a//b" comes out as "a/b".
                values[name] = string.Join('/', segments.Skip(at));
                return matched;
            }
        }

        return null;
    }

    private void Add(string route, IRouted handler)
    {
        var (method, path) = route.Split(' ') is [var first, var second] ? (first, second) : throw new InvalidOperationException($"\"{route}\" is no route.");
        var node = _root;
        foreach (var segment in Split(path))
        {
            // The pattern with the dots must stay first, as "{rest...}" also fits the one below
            // and would become a placeholder named "rest...".
            node = segment switch
            {
                ['{', .. var name, '.', '.', '.', '}'] => Next(node.Rests, name),
                ['{', .. var name, '}'] => Next(node.Placeholders, name),
                _ => Next(node.Literals, segment),
            };
        }

        // "GET" and "*" are different keys and may share a node; only the same method twice on one
        // node stops the start.
        if (!node.Handlers.TryAdd(method, handler))
        {
            throw new InvalidOperationException($"{handler.GetType().Name} and {node.Handlers[method].GetType().Name} both answer \"{route}\".");
        }
    }

    private static Node Next(Dictionary<string, Node> nodes, string name) =>
        nodes.TryGetValue(name, out var node) ? node : nodes[name] = new Node();

    private sealed class Node
    {
        public Dictionary<string, Node> Literals { get; } = [];

        public Dictionary<string, Node> Placeholders { get; } = [];

        public Dictionary<string, Node> Rests { get; } = [];

        public Dictionary<string, IRouted> Handlers { get; } = [];
    }
}
