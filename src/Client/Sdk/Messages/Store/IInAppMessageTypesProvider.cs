using System.Collections.Generic;

namespace Halvane.InAppMessaging.Provider;

public interface IInAppMessageTypesProvider
{
    HashSet<InAppMessageType> GetSupportedTypes();

    /// <summary>The names of the types as a JSON list.</summary>
    string SupportedTypes();
}
