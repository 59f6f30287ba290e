/*
 * Holds one waiting link, in one of two forms: an address, or a link with its parameter. Each
 * Store overwrites all three fields, so a newer link replaces the older and the forms don't mix.
 * DeepLinkingManager polls IsPending and IsReady, then calls Trigger.
 */
using System;

namespace Vantro.Client.DeepLinking;

public partial class DeepLinkingManager
{
    /// <summary>The one link that waits, as an address or as a link of the directory.</summary>
    class DeepLinkProcessData(DeepLinkDirectory deepLinkData)
    {
        BaseDeepLink? DeepLink;
        object? Parameter;
        Uri? Uri;

        public bool IsPending => Uri != null || DeepLink != null;

        public bool IsReady
        {
            get
            {
                var link = Uri != null ? deepLinkData.Find(Uri) : DeepLink;
                // An unknown address counts as ready, so that Trigger drops it; otherwise it would
                // stay pending.
                return link == null || link.IsReady;
            }
        }

        public void Store(Uri? uri) => (Uri, DeepLink, Parameter) = (uri, null, null);

        public void Store(BaseDeepLink deepLink, object? parameter) => (Uri, DeepLink, Parameter) = (null, deepLink, parameter);

        public void Clear() => Store(null);

        /// <summary>Follows the link, once.</summary>
        public void Trigger()
        {
            try
            {
                if (Uri != null)
                    deepLinkData.Trigger(Uri);
                else
                    deepLinkData.Trigger(DeepLink, Parameter);
            }
            finally
            {
                // Cleared even after an exception, or the next update would follow the same link
                // again.
                Clear();
            }
        }
    }
}
