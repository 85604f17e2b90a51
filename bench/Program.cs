Console.WriteLine("Pebblewick");
