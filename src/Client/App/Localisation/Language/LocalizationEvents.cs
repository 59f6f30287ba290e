using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Localization;

public static class LocalizationEvents
{
    static readonly HashSet<Action> _languageChangedEventDelegates = new();

    /// <summary>The player reads another language from now on. A handler is held once.</summary>
    public static event Action LanguageChangedEvent
    {
        add => _languageChangedEventDelegates.Add(value);
        remove => _languageChangedEventDelegates.Remove(value);
    }

    /// <summary>Handlers may come and go meanwhile, and one that fails doesn't keep the others from hearing of it.</summary>
    public static void TriggerOnLanguageChanged()
    {
        foreach (var handler in _languageChangedEventDelegates.ToArray())
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception);
            }
        }
    }
}
