/*
 * Reads a configuration table from JSON into typed rows and writes it back; the exact comparison
 * of texts fails if a column is lost, renamed, moved or given another type of value.
 */
using Pebblewick.Engine;
using Pebblewick.GenData;

namespace Pebblewick.Tests;

public class GenDataTests
{
    [Fact]
    public void A_row_reads_its_columns_by_name_and_writes_them_in_the_order_of_the_table()
    {
        const string table = """{"values":[{"id":"7","identifier":"fair","name":"","resBundle":"","popPriority":3,"openDate":"2027-01-04","duration":2,"interval":0,"group":0,"group_order":1,"byServerDate":true,"openTime":0,"endTime":24}]}""";
        var rows = EngineJson.Read<JsonTemplate<ActivityConfig>>(table)!;
        ActivityConfig row = Assert.Single(rows.values);
        Assert.Equal(("fair", 3, true, 24), (row.identifier, row.popPriority, row.byServerDate, row.endTime));
        Assert.Equal(table, EngineJson.Write(rows));
    }
}
