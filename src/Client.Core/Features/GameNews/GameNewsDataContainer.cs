/*
 * Keeps the articles of the latest answer in one list, which is refilled in place, and hands the
 * elapsed time to their timers.
 */
using System.Collections.Generic;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>The articles of the last answer.</summary>
public class GameNewsDataContainer
{
    public List<GameNewsModel> NewsItems { get; } = [];

    public void ParseBinaryObject(EntityGroup entityGroup)
    {
        // Emptied before the type is checked, so a group of another type leaves no articles
        // behind.
        NewsItems.Clear();
        if (entityGroup.Type == EntityGroup.Types.Type.GameNews)
            NewsItems.AddRange(GameNewsHolder.Parser.ParseFrom(entityGroup.Group).NewsItems);
        else
            Debug.LogErrorFormat("GameNewsDataContainer::ParseBinaryObject - unsupported type ({0}) received.", entityGroup.Type);
    }

    public void Tick(float deltaTime)
    {
        foreach (var article in NewsItems)
            article.TimerDataContext?.Tick(deltaTime);
    }
}
