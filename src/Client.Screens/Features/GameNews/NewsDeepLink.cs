/*
 * Checks a news link by asking the manager for an article with that id.
 */
namespace Vantro.Client.DeepLinking;

public class NewsDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object? parameter) => Check<long>(parameter, static id => GameNewsManager.Instance.TryGetNews(id, out _), SectionID.GameNews);
}
