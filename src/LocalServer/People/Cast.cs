using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Orvex.LocalServer.People;

/// <summary>Everybody whom the world knows by name, from content/server/people.csv.</summary>
internal sealed class Cast(LocalServerOptions options)
{
    public IReadOnlyList<Person> All { get; } = Path.Combine(options.ContentFolder, "server", Person.File) is var path && File.Exists(path) ? Person.ReadAll(path) : [];

    public Person Find(string key) => All.First(person => person.Key == key);
}
