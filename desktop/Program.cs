System.Console.WriteLine("Bravura Tanks");
