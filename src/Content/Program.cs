// Makes the sample content: Velmora.Content FROM TO. FROM holds what people edit, TO what the game reads.
if (args is not [var from, var to])
{
    Console.Error.WriteLine("Two folders are needed: the one to read and the one to write.");
    return 2;
}

Directory.CreateDirectory(to);
return 0;
