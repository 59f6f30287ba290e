using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Orvex.LocalServer.Storage;

internal sealed partial class Database
{
    /// <summary>Lays out a table. One that players already have gets the columns that it lacks, each in its place: give new ones a default.</summary>
    /// <param name="declaration">As "create table" takes it.</param>
    /// <param name="changes">
    /// What else has to happen to a table that players have, the oldest change first. Each runs once, and never for a table that was made after it.
    /// Only add to them.
    /// </param>
    public void Table(string declaration, params string[] changes)
    {
        var name = declaration[..declaration.IndexOf(' ', StringComparison.Ordinal)];
        var form = One($"select sql from sqlite_schema where type = 'table' and name = {name}", row => row.GetString(0));
        var done = One($"select count from table_change where name = {name}", row => row.GetInt32(0));
        Run($"savepoint layout");
        if (form == null)
        {
            Lay("create table " + declaration);
        }
        else
        {
            if (form != "CREATE TABLE " + declaration)
            {
                AddColumns(name, declaration);
            }

            changes.Skip(done).ToList().ForEach(Lay);
            if (form != "CREATE TABLE " + declaration)
            {
                PutInOrder(name, declaration);
            }
        }

        if (done < changes.Length)
        {
            Run($"insert or replace into table_change (name, count) values ({name}, {changes.Length})");
        }

        Run($"release layout");
    }

    private void AddColumns(string name, string declaration)
    {
        var wanted = "wanted_" + name;
        Lay("create temp table wanted_" + declaration);
        All(
            $"select name, type, ifnull(dflt_value, 'null') from pragma_table_info({wanted}) where name not in (select name from pragma_table_info({name}))",
            row => $"alter table {name} add column {row.GetString(0)} {row.GetString(1)} default {row.GetString(2)}").ForEach(Lay);
        Lay("drop table " + wanted);
    }

    /// <summary>Rows are read by the places of their columns. What was added stands behind the others, so a table in which it belongs elsewhere is made anew.</summary>
    private void PutInOrder(string name, string declaration)
    {
        var (wanted, old) = ("wanted_" + name, "old_" + name);
        Lay("create temp table wanted_" + declaration);
        var order = ColumnsOf(wanted);
        Lay("drop table " + wanted);
        if (ColumnsOf(name).Take(order.Count).SequenceEqual(order))
        {
            return;
        }

        var columns = string.Join(", ", order);
        Lay($"alter table {name} rename to {old}");
        Lay("create table " + declaration);
        Lay($"insert into {name} ({columns}) select {columns} from {old}");
        if (declaration.Contains(" autoincrement", StringComparison.Ordinal))
        {
            // Numbers that were given once don't come again, though their rows are gone.
            Run($"delete from sqlite_sequence where name = {name}");
            Run($"update sqlite_sequence set name = {name} where name = {old}");
        }

        Lay("drop table " + old);
    }

    private List<string> ColumnsOf(string table) => All($"select name from pragma_table_info({table}) order by cid", row => row.GetString(0));

    private void Lay(string statement) => Run(FormattableStringFactory.Create(statement));
}
