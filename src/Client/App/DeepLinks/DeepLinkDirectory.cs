/*
 * Leads from an address, or from a link of the list, to a place in the game. OnLoaded fills the
 * lookup that Find depends on. Trigger with an address finds the link and reads its parameter;
 * Trigger with a link checks that it is listed. Both go on to TriggerImpl, which lets Validate
 * choose the link or a fallback and then triggers it.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using System.Web;

namespace Vantro.Client.DeepLinking;

/// <summary>All links that the game understands. They come from anywhere: one that isn't listed here leads nowhere.</summary>
public class DeepLinkDirectory : SettingsAsset
{
    [Stored] BaseDeepLink[] _deepLinks = [];

    /// <summary>Takes every link that can't be followed and has no fallback of its own.</summary>
    [Stored] BaseDeepLink _fallbackDeepLink = null!;

    readonly Dictionary<string, BaseDeepLink> _deepLinksLookup = new();

    public IReadOnlyList<BaseDeepLink> DeepLinks => _deepLinks;

    protected override void OnLoaded()
    {
        OneByOne.Do(_deepLinks.Where(static link => link != null), "while it was read", link =>
        {
            // Initialize comes first because it sets the BaseUri used as the key. Of two links
            // with the same key, the earlier in the list stays.
            if (!link.Initialize())
                Debug.LogErrorFormat("Invalid DeepLink Uri found in data ({0}), please fix. Skipping.", link);
            else if (!_deepLinksLookup.TryAdd(link.BaseUri, link))
                Debug.LogErrorFormat("Duplicate DeepLink Uri found in data ({0}), please fix. Skipping.", link);
        });
    }

    /// <summary>
    /// An address without a query has to match as it is written. With one, only scheme, host and
    /// path count.
    /// </summary>
    public BaseDeepLink? Find(Uri uri) => _deepLinksLookup.GetValueOrDefault(BaseDeepLink.BaseUriParse(uri));

    public bool Trigger(Uri uri) => TryGetDeepLinkAndParameter(uri, out var deepLink, out var parameter) && TriggerImpl(deepLink, parameter);

    public bool Trigger(BaseDeepLink? deepLink, object? parameter)
    {
        if (deepLink == null)
        {
            Debug.LogError("DeepLinkData:Trigger() NULL Deep Link");
            return false;
        }

        if (Array.IndexOf(_deepLinks, deepLink) < 0)
        {
            Debug.LogError("DeepLinkData:Trigger() Deep Link not found in registry");
            return false;
        }

        return TriggerImpl(deepLink, parameter);
    }

    /// <summary>
    /// Go by the result, not by deepLink: that is set even when false is returned for a missing or
    /// malformed parameter. A link without a parameter gives true and a null parameter.
    /// </summary>
    public bool TryGetDeepLinkAndParameter(Uri? uri, [NotNullWhen(true)] out BaseDeepLink? deepLink, out object? parameter)
    {
        (deepLink, parameter) = (null, null);
        deepLink = uri == null ? null : Find(uri);
        if (uri == null || deepLink == null)
            return false;
        if (deepLink.ParameterType == ParameterType.None)
            return true;

        var query = HttpUtility.ParseQueryString(uri.Query);
        if (query.Count == 0)
        {
            Debug.LogErrorFormat("DeepLinkData:TryGetDeepLinkAndParameter() DeepLink ({0}) requires a parameter but none was received.", deepLink.UriPath);
            return false;
        }

        // Only the first value is read, and its name isn't compared: "?id=5&x=6" gives "5".
        var text = query.GetValues(0)![0];
        if (deepLink.ParameterType == ParameterType.String)
        {
            parameter = text;
            return true;
        }

        // Only digits and a leading sign pass. "-5" is taken, while "5.0", "1,000" and numbers too
        // big for a long are refused.
        if (long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
        {
            parameter = number;
            return true;
        }

        // Escaped, so that a link can't write lines of its own into the log.
        Debug.LogErrorFormat("DeepLinkData:TryGetDeepLinkAndParameter() DeepLink ({0}) requires a long parameter but got some other type ({1}).",
            deepLink.Uri.PathAndQuery, Uri.EscapeDataString(text));
        return false;
    }

    /// <summary>Finds the link to follow: the one that was asked for, or what stands in for it.</summary>
    public ValidationResult Validate(BaseDeepLink deepLink, object? parameter, out BaseDeepLink? deepLinkToProcess)
    {
        // Tried in this order, all with the same parameter, and the first that accepts it wins. A
        // fallback's own fallback isn't tried. The reason of each refusal is dropped; the caller
        // learns only Ok or NoFallbacks.
        BaseDeepLink?[] choices = [deepLink, deepLink.FallbackDeepLink, _fallbackDeepLink];
        deepLinkToProcess = Array.Find(choices, link => link != null && link.Validate(parameter) == ValidationResult.Ok);
        return deepLinkToProcess == null ? ValidationResult.NoFallbacks : ValidationResult.Ok;
    }

    public bool TriggerImpl(BaseDeepLink deepLink, object? parameter)
    {
        if (Validate(deepLink, parameter, out var chosen) != ValidationResult.Ok || chosen == null)
            return false;
        // The choice is final: when it fails to trigger, no further fallback is tried.
        if (chosen.Trigger(parameter))
            return true;

        Debug.LogErrorFormat("DeepLinkData:Trigger() DeepLink ({0}) failed to trigger (parameter: {1}, CurrentSection: {2}).",
            chosen, parameter ?? "null", SectionManager.Current);
        return false;
    }
}
