using System;

namespace Vantro.Client.DeepLinking;

/// <summary>A place of the game that a link can lead to, such as drevan://link/settings.</summary>
public abstract class BaseDeepLink : SettingsAsset
{
    const string AppScheme = "drevan";
    const string FirstUriSegmentName = "link";
    const string ParameterSubString = "{0}";

    /// <summary>A link with a parameter ends with "?name={0}".</summary>
    [Stored] string _uriPath = "";
    [Stored] ParameterType _parameterType;
    [Stored] SectionID _sectionId;

    /// <summary>Where to go when this place can't be entered. It takes no parameter.</summary>
    [Stored(Optional = true)] BaseDeepLink? _fallbackDeepLink;

    string? _baseUriCached;
    Uri? _uri;

    public string UriPath => _uriPath;
    public ParameterType ParameterType => _parameterType;
    public SectionID SectionID => _sectionId;
    public Uri Uri => _uri ??= new Uri(_uriPath);
    public BaseDeepLink? FallbackDeepLink => _fallbackDeepLink;

    /// <summary>A link is found by this; the parameter is no part of it.</summary>
    public string BaseUri => _baseUriCached ?? "";

    public static string BaseUriParse(Uri uri) =>
        uri.Query.Length == 0 ? uri.OriginalString : $"{uri.Scheme}://{uri.Host}{uri.LocalPath}".VantroTrimEndSlash();

    public static bool IsValidDeepLinkAppScheme(Uri uri) =>
        uri.Scheme == AppScheme && uri.Host == FirstUriSegmentName && uri.AbsolutePath.Length > 1;

    public override string ToString() => $"Uri: {_uriPath}, ParameterType: {_parameterType}, SectionID: {_sectionId}";

    public virtual bool Initialize()
    {
        if (!ValidateSerializedData() || !Uri.TryCreate(_uriPath, UriKind.Absolute, out _uri))
            return false;

        _baseUriCached ??= _parameterType == ParameterType.None ? _uriPath : BaseUriParse(_uri);
        return true;
    }

    public virtual bool ValidateSerializedData() =>
        _uriPath.StartsWith(AppScheme, StringComparison.Ordinal) &&
        (_parameterType == ParameterType.None || _uriPath.EndsWith(ParameterSubString, StringComparison.Ordinal)) &&
        (_fallbackDeepLink == null || _fallbackDeepLink != this && _fallbackDeepLink.ParameterType == ParameterType.None);

    /// <summary>False as long as the game still loads what it needs to judge a parameter: the link waits.</summary>
    public virtual bool IsReady => true;

    /// <summary>Whether the parameter is one for this place, and what it names exists now.</summary>
    public abstract ValidationResult Validate(object? parameter);

    /// <summary>Checks as most kinds do: their one parameter is a <typeparamref name="T"/> and names something that exists.</summary>
    protected ValidationResult Check<T>(object? parameter, Func<T, bool> exists, SectionID? only = null)
    {
        var type = typeof(T) == typeof(long) ? ParameterType.Long : ParameterType.String;
        return !ValidateSerializedData() || ParameterType != type || parameter is not T value ? ValidationResult.SerializedDataInvalid
            : only != null && only != SectionID ? ValidationResult.SectionIDInvalid
            : exists(value) ? ValidationResult.Ok
            : ValidationResult.DataDoesNotExist;
    }

    public virtual SectionData GetSectionData(object? parameter) => new() { Section = _sectionId, Parameter = parameter };

    public virtual bool Trigger(object? parameter) => Hub.SectionManager.TriggerSectionChange(GetSectionData(parameter));
}
