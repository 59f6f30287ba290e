/*
 * Checks that a link to an article has valid data, a number as parameter and the news section, in
 * this order, and then that the article is known.
 */
using Vantro.Client.Sections;
using Vantro.Orvex.GameNews;

namespace Vantro.Client.DeepLinking;

public class NewsDeepLink : BaseDeepLink
{
    public override ValidationResult Validate(object parameter)
    {
        if (!ValidateSerializedData() || ParameterType != ParameterType.Long || parameter is not long newsId)
            return ValidationResult.SerializedDataInvalid;
        if (SectionID != SectionID.GameNews)
            return ValidationResult.SectionIDInvalid;

        // Searches all known news, so an article outside its dates passes; before the first answer
        // none does.
        return GameNewsManager.Instance.TryGetNews(newsId, out _) ? ValidationResult.Ok : ValidationResult.DataDoesNotExist;
    }
}
