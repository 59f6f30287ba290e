/*
 * Collects translations from parsed replies and hands them to TranslationService when it builds a
 * result. Static texts are kept by section name and can be read repeatedly, while each dynamic
 * reply waits on a stack until PopDynamicResponse removes it. ParseBinaryObject must therefore
 * have run before a result is built.
 */
using System.Collections.Generic;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Takes the texts out of replies, until their requests are told.</summary>
public class TranslationDataContainer : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    /// <summary>
    /// A later reply replaces the whole list of a section and doesn't merge the two.
    /// </summary>
    readonly Dictionary<string, IList<Translation>> _staticTranslations = new();
    readonly Stack<TranslationsContainer> _dynamicTranslationsContainers = new();

    /// <summary>Never: these are the texts themselves.</summary>
    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData) => false;

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Group == null)
        {
            Debug.LogErrorFormat("Parsed entity group for type {0} response into a null object. Check that the repsonse is in the correct format", entityGroup.Type);
            return;
        }

        var container = TranslationsContainer.Parser.ParseFrom(entityGroup.Group);
        // Every type but DynamicTranslations is taken as static, so a newly registered type would
        // land there too.
        if (entityGroup.Type == EntityGroup.Types.Type.DynamicTranslations)
            _dynamicTranslationsContainers.Push(container);
        else
            TakeStatic(container);
    }

    /// <summary>The texts of the categories that any reply has brought so far.</summary>
    public Dictionary<string, List<ITranslation<int, string>>> FindStatic(IEnumerable<string> categories)
    {
        // A category without texts is logged and left out, so callers must expect fewer keys than
        // names. Each list is a copy, and changing it doesn't alter the store.
        var found = new Dictionary<string, List<ITranslation<int, string>>>();
        foreach (var category in categories)
        {
            if (_staticTranslations.TryGetValue(category, out var translations))
                found[category] = translations.ToList<ITranslation<int, string>>();
            else
                Debug.LogErrorFormat("TranslationService::RequestStaticCategory - No category found in the data container for {0}", category);
        }

        return found;
    }

    /// <summary>The latest reply, which its request takes at once; null if it brought no texts.</summary>
    public TranslationsContainer? PopDynamicResponse()
    {
        if (_dynamicTranslationsContainers.TryPop(out var container))
            return container;

        Debug.LogError("TranslationDataContainer::PopDynamicResponse –\u00a0No responses to pop.");
        return null;
    }

    void TakeStatic(TranslationsContainer container)
    {
        if (container.Sections.Count == 0)
            Debug.LogError("TranslationDataContainer::ParseBinaryObject – No sections downloaded.");

        foreach (var section in container.Sections)
        {
            // An empty section is logged but not stored, so texts from an earlier reply stay
            // available.
            if (section.Translations.Count > 0)
                _staticTranslations[section.Section] = section.Translations;
            else
                Debug.LogErrorFormat("TranslationDataContainer::ParseBinaryObject –\u00a0The translation list for section {0}({1}) is empty!", section.Section, section.SectionHash);
        }
    }
}
