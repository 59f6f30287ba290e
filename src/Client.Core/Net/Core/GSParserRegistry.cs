using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>The parsers of one server's replies. Filled at the start, then read by several threads at a time.</summary>
public class GSParserRegistry
{
    public static readonly string ROOT_PARSER_KEY = "__root";

    const string DataKey = "data";

    readonly Dictionary<string, GSParser<GSModel>> _overrideParsers = new();
    readonly Dictionary<string, GSParser<GSModel>> _parsers = new();
    GSParser<GSModel>? _rootParser;
    GSParser<GSError>? _errorParser;

    public void SetRootParser(GSParser<GSModel> parser) => _rootParser = parser;
    public GSParser<GSModel>? GetRootParser() => _rootParser;
    public void SetErrorParser(GSParser<GSError> parser) => _errorParser = parser;
    public GSParser<GSError>? GetErrorParser() => _errorParser;

    public void RegisterParser(GSParser<GSModel> parser) => Register(_parsers, parser);

    /// <summary>Serves requests that name it: it reads the whole reply in place of the parsers of the keys.</summary>
    public void RegisterOverrideParser(GSParser<GSModel> parser) => Register(_overrideParsers, parser);

    public ParserResult RunParsers(IParsable? rootJson, string? parserOverride)
    {
        ArgumentNullException.ThrowIfNull(rootJson);
        var result = new ParserResult();
        if (rootJson is FullJsonIncrementalParsable incremental)
            return RunParsersIncrementally(parserOverride, result, incremental);
        RunParsersSequentially(rootJson, parserOverride, result);
        return result;
    }

    /// <summary>Returns the object that was walked: the reply, or its "data".</summary>
    public IParsable RunParsersSequentially(IParsable root, string? parserOverride, ParserResult parserResult)
    {
        if (root.Keys.Contains(DataKey))
            root = root[DataKey];
        if (_errorParser is { Key: { } errorKey } && root.Keys.Contains(errorKey))
            parserResult.Error = _errorParser.Parse(_errorParser.ParseFromRoot ? root : root[errorKey]);
        if (_rootParser != null)
            Enter(parserResult, ROOT_PARSER_KEY, _rootParser.Parse(root));
        if (parserOverride != null && FindOverride(parserOverride) is { } whole)
        {
            Enter(parserResult, parserOverride, whole.Parse(root));
            return root;
        }
        foreach (string key in root.Keys)
        {
            if (!_parsers.TryGetValue(key, out GSParser<GSModel>? parser))
                continue;
            try
            {
                Enter(parserResult, key, parser.Parse(root[key]));
            }
            catch (Exception)
            {
                NameKey(key);
                throw;
            }
        }
        return root;
    }

    public ParserResult RunParsersIncrementally(string? parserOverride, ParserResult parserResult, FullJsonIncrementalParsable incrementalRoot)
    {
        if (_rootParser != null)
            Enter(parserResult, ROOT_PARSER_KEY, ((IncrementalParser)_rootParser).GetIncrementalParseModel());
        GSParser<GSModel>? whole = FindOverride(parserOverride);
        if (parserOverride != null && whole != null)
        {
            Enter(parserResult, parserOverride, whole.Parse(incrementalRoot));
            incrementalRoot.ResetStream();
        }
        using IEnumerator<string> keys = incrementalRoot.GetIncrementalKeyEnumerator(true);
        while (keys.MoveNext())
            ReadEntry(keys.Current, whole == null, parserResult, incrementalRoot);
        if (_errorParser is { ParseFromRoot: true })
            parserResult.Error = incrementalRoot.GetRootError();
        return parserResult;
    }

    void ReadEntry(string key, bool withParsers, ParserResult result, FullJsonIncrementalParsable view)
    {
        try
        {
            if (_errorParser is { ParseFromRoot: false } && _errorParser.Key == key)
                result.Error = _errorParser.Parse(view);
            else if (withParsers && _parsers.TryGetValue(key, out GSParser<GSModel>? parser))
                Enter(result, key, parser.Parse(view));
            else
                view.SkipEntry();
        }
        catch (Exception)
        {
            NameKey(key);
            throw;
        }
    }

    GSParser<GSModel>? FindOverride(string? name) => name == null ? null : _overrideParsers.GetValueOrDefault(name);

    static void Register(Dictionary<string, GSParser<GSModel>> parsers, GSParser<GSModel> parser)
    {
        if (parser.Key is { } key)
            parsers[key] = parser;
    }

    static void Enter(ParserResult result, string key, GSModel? model)
    {
        if (model != null)
            (result.Entries ??= [])[key] = model;
    }

    static void NameKey(string key) => Debug.LogErrorFormat("Parser Manager: Error parsing root key={0}", key);
}
