using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Orvex.LocalServer.GameData;

namespace Orvex.LocalServer.GameNews;

/// <summary>content/server/news.xml: what hangs on the notice board.</summary>
internal sealed class NewsBook
{
    private const string Day = "MM-dd";

    public NewsBook(LocalServerOptions options)
    {
        var file = new TableFile(Path.Combine(options.ContentFolder, "server", "news.xml"));
        All = [.. file.Root.Elements("article").Select(article => Read(file, article))];
        file.Check();
    }

    public IReadOnlyList<Article> All { get; }

    private static Article Read(TableFile file, XElement article)
    {
        var (opens, picture) = (article.Attribute("opens"), article.Attribute("file"));
        file.Know(opens);
        file.Know(picture);
        DateTime? day = DateTime.TryParseExact(opens?.Value, Day, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var read) ? read : null;
        if (opens != null && day == null)
        {
            file.Fault(opens, $"\"{opens.Value}\" is no day, such as 12-20.");
        }

        return new Article(file.Read<int>(article, "id"), file.Read<TimeSpan>(article, "after", TimeSpan.Zero), file.Read<TimeSpan>(article, "lasts"))
        {
            Opens = day,
            Picture = file.Text(article, "picture"),
            File = picture?.Value ?? "",
            IsPinned = file.Read<bool>(article, "pinned", false),
            IsImportant = file.Read<bool>(article, "important", false),
        };
    }
}
