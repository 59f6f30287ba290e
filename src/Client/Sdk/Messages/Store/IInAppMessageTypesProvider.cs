using System.Collections.Generic;
using Halvane.InAppMessaging.Models;

namespace Halvane.InAppMessaging.Provider;

public interface IInAppMessageTypesProvider
{
    HashSet<InAppMessageType> GetSupportedTypes();

    /// <summary>Their names as a JSON list.</summary>
    string SupportedTypes();
}
