/*
 * Holds a template as plain public fields that a JSON serialiser can write, with a wrapper object
 * around each of its three lists. Validate replaces a missing wrapper or array with an empty one
 * and drops null entries, so that code reading modules.data, researches.data or officers.data
 * afterwards needs no null checks. Levels, ranks and ids pass through it unchanged.
 */
using System;
using System.Text;

namespace Vantro.Orvex.PlayerTemplate;

/// <summary>How far somebody has got, so that others can begin there. The fields are the keys of its file, in their order.</summary>
public class PlayerTemplateModel
{
    public string? templateName;
    public int playerLevel = 1;
    public bool free_resources;
    public ModulesObject modules = new();
    public ResearchesObject researches = new();
    public OfficersObject officers = new();
    public bool useSafeMode;
    public bool completeDependencies;

    public class ModulesObject
    {
        public Module[] data = [];
    }

    public class ResearchesObject
    {
        public Research[] data = [];
    }

    public class OfficersObject
    {
        public Officer[] data = [];
    }

    public class Module
    {
        public int moduleId;
        public int level = 1;
    }

    public class Research
    {
        public long researchId;
        public int level = 1;
        public bool completeDependencies;
    }

    public class Officer
    {
        public long officerId;
        public int level = 1;

        /// <summary>Counts from 1.</summary>
        public int rank = 1;
    }

    /// <summary>A file written by hand may leave out any of its lists.</summary>
    public void Validate()
    {
        (modules ??= new()).data = Present(modules.data);
        (researches ??= new()).data = Present(researches.data);
        (officers ??= new()).data = Present(officers.data);
    }

    public override string ToString()
    {
        var text = new StringBuilder($"Template Name: {templateName}\nPlayer level: {playerLevel}\nFree resources: {free_resources}\n");
        // The pattern fails for a null modules or data as well as for an empty array, and the
        // heading is then left out too.
        if (modules?.data is { Length: > 0 } built)
        {
            text.Append("Modules: \n");
            foreach (var module in built)
                text.Append($"\t Module: {module.moduleId}, level: {module.level}\n");
        }

        return text.ToString();
    }

    /// <summary>
    /// A null array becomes an empty one, and the entries that remain keep their order: [a, null,
    /// b] gives [a, b]. FindAll builds a new array, so the one passed in is not changed.
    /// </summary>
    static T[] Present<T>(T[]? entries) where T : class => Array.FindAll(entries ?? [], static entry => entry != null);
}
